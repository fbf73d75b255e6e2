using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside.Embedded;
using Lumavale.UI;

namespace Lumavale.Playtests;

/// <summary>Checks that the backend counts every level that is won.</summary>
public sealed class WinWatchdog : IWatchdog
{
    readonly BackendReader backend;
    BoardController? board;
    int level;
    bool isWon, isCounted;

    public WinWatchdog() => backend = new(Note);

    public void Look(Playtest test)
    {
        backend.Read();
        if (Sight.Board is { } next && next != board)
        {
            board = next;
            isWon = false;
            isCounted = false;
        }
        // Only a won level leads to this panel.
        isWon |= Sight.HasStarted && UIPanel.UIPanelService.ActivePanels.Contains(Match3PanelIDs.EORPanel);
        if (!isWon || !Sight.IsHubAtRest) return;
        if (!isCounted) test.Report("A level was won, and the backend knows nothing of it");
        isWon = false;
    }

    /// <summary>In the endless mode, a round takes the place of a level.</summary>
    void Note(string call, PlayerState player)
    {
        int before = level;
        level = player.Core.Level + player.Core.EndlessRound;
        isCounted |= level == before + 1 && call.EndsWith(".CompleteLevel", StringComparison.Ordinal);
    }
}
