using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>What the level has collected for the quest, which giving up would cost.</summary>
public sealed class DailyRushLoss : LossBlock
{
    public required DailyRushGeneralBar progressBar;

    public override LossKind Kind => LossKind.DailyRush;

    public override LocSubstring? TryShow()
    {
        if (RealtimeEventService.Find<DailyRushEventScriptable>() is not { TypedPlayerEventData.TemporaryCounter: > 0, CurrentTier: { } tier }) return null;
        progressBar.SetUpBar(tier, showPrevious: false);
        return new LocID("Lose_DailyRush");
    }
}
