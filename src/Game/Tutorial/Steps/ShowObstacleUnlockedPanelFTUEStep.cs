using Lumavale.LevelFlow;
using Lumavale.Match3.View;

namespace Lumavale.Tutorial;

/// <summary>Shows the card of a new obstacle until the player closes it; nothing for an obstacle without a card.</summary>
public sealed class ShowObstacleUnlockedPanelFTUEStep : FTUEStep
{
    public required string obstacleId;

    public override void AutoComplete() => Service.Get<AutoplayService>().TryPressAutoPressButton();

    protected override async Task Run(CancellationToken token)
    {
        if (!BaseMatch3Settings.Instance.GetObstacleSettingsForObstacleType(obstacleId, out var card)) return;
        var level = FSM_Match3.FSM;
        // A quick player has opened something while the board came in.
        while (!level.IsInState(Match3States.PlayLevel)) await Wait.NextFrame(token);
        level.ChangeState(Match3States.ObstacleFTUE, card);
        while (FSM_Match3.InMatch3 && level.IsInState(Match3States.ObstacleFTUE)) await Wait.NextFrame();
    }
}
