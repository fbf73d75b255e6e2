using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Tutorial;

/// <summary>Shows the card of a new obstacle until the player closes it. Does nothing for an obstacle without a card.</summary>
public sealed class ShowObstacleUnlockedPanelFTUEStep : FTUEStep
{
    public required string obstacleId;

    public override void AutoComplete() => Service.Get<AutoplayService>().TryPressAutoPressButton();

    /// <summary>Shows a card over the present board; not at all if another board replaces that first.</summary>
    public static async Task Show(Match3ObstacleUnlockSettings card, CancellationToken token = default)
    {
        var level = FSM_Match3.FSM;
        var match3 = Service.Get<IMatch3Service>();
        // A quick player may have opened something else while the board came in: the card waits for its end.
        var board = match3.BoardController;
        while (!level.IsInState(Match3States.PlayLevel))
        {
            await Wait.NextFrame(token);
            if (match3.BoardController != board) return;
        }
        level.ChangeState(Match3States.ObstacleFTUE, card);
        // The card stays open when the tutorial is cancelled.
        while (FSM_Match3.InMatch3 && level.IsInState(Match3States.ObstacleFTUE)) await Wait.NextFrame();
    }

    protected override Task Run(CancellationToken token) =>
        BaseMatch3Settings.Instance.GetObstacleSettingsForObstacleType(obstacleId, out var card) ? Show(card, token) : Task.CompletedTask;
}
