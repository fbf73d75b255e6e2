using Lumavale.Engine;
using Lumavale.Events;
using Lumavale.Outside;
using Lumavale.Screens.Hub;
using Lumavale.UI;

namespace Lumavale.Benchmarks;

/// <summary>The hub of a Monday, with all three events of the day running: to be compared with the plain hub's frame.</summary>
sealed class EventsHubFrame : HubFrame
{
    public override string Name => base.Name + ", with the events of a day";

    protected override void BeforeStart() => OutsideWorld.UtcNow = new DateTime(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc);

    /// <summary>The player rises only now, so that no announcement covers the hub.</summary>
    protected override void InHub()
    {
        Backend.ServerService.User.CoreData.Match3Level = 40;
        BaseRealtimeEvent[] events = [DailyRushEventScriptable.Instance, CascadeEventScriptable.Current!, RealtimeEventService.Find<PartyQuestScriptable>()!];
        if (!Array.TrueForAll(events, each => each.TryStartEvent())) throw new InvalidOperationException("An event has not begun");
        foreach (var widget in UIPanel.UIPanelService.GetPanel(UIPanelIds.HubWorld).Object.GetAllBelow<IHubWidget>(includeInactive: true)) widget.RefreshEventState();
        for (int i = 0; i < 300; i++) FrameLoop.Step(1 / 60f);
    }
}
