using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside;
using Lumavale.Outside.Embedded;
using Lumavale.Screens.Level;
using Lumavale.UI;

namespace Lumavale.Playtests;

/// <summary>Whoever has won a level is one level further with the backend, and richer by the coins that the card has promised.</summary>
public sealed class WinWatchdog : IWatchdog
{
    BoardController? board;
    (int Level, int Coins) before, after;
    string? promised;
    bool isReporting;

    /// <summary>One write passes at a time, so the coins before the report and before whatever follows it differ by the prize alone.</summary>
    public WinWatchdog() => OutsideWorld.Called += call =>
    {
        if (isReporting) after = Read();
        isReporting = call.EndsWith(".CompleteLevel", StringComparison.Ordinal);
        if (isReporting) before.Coins = Read().Coins;
    };

    public void Look(Playtest test)
    {
        if (Sight.Board is { } next && next != board) (board, before, after, promised) = (next, Read(), default, null);
        if (Sight.HasStarted && UIPanel.UIPanelService.ActivePanels.Contains(Match3PanelIDs.EORPanel) && UIPanel.UIPanelService.GetPanel<PNL_Reward>(Match3PanelIDs.EORPanel) is { } card)
            promised = string.Concat(card.CoinsAmount.TextMesh.Text.Where(char.IsAsciiDigit));
        if (promised == null || !Sight.IsHubAtRest) return;
        if (isReporting) (after, isReporting) = (Read(), false);
        if (after.Level != before.Level + 1) test.Report($"A level was won, and the backend went from {before.Level} to {after.Level}");
        if ($"{after.Coins - before.Coins}" != promised) test.Report($"A win promised {promised} coins, and the backend gave {after.Coins - before.Coins}");
        promised = null;
    }

    /// <summary>In the endless mode, a round takes the place of a level.</summary>
    static (int Level, int Coins) Read() =>
        !ServerService.UserLoggedIn || EmbeddedBackend.Current!.Inspect(ServerService.User.UserData.UserMasterId) is not { } player ? default
        : (player.Core.Level + player.Core.EndlessRound, player.Inventory.Balance(Inventory.Coins));
}
