using Lumavale.Engine;
using Lumavale.Events;
using Lumavale.Outside;
using Lumavale.Screens.Hub;
using Lumavale.UI;

namespace Lumavale.Benchmarks;

/// <summary>The hub on a Monday, with all three events of that day, to compare with the frame of the plain hub.</summary>
sealed class EventsHubFrame : HubFrame
{
    public override string Name => base.Name + ", with the events of a day";

    protected override void BeforeStart() => OutsideWorld.UtcNow = new DateTime(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc);

    /// <summary>Raises the player's level only now, so that no announcement of an event covers the hub.</summary>
    protected override void InHub()
    {
        Backend.ServerService.User.CoreData.Match3Level = 40;
        BaseRealtimeEvent[] events = [DailyRushEventScriptable.Instance, CascadeEventScriptable.Current!, RealtimeEventService.Find<PartyQuestScriptable>()!];
        if (!Array.TrueForAll(events, each => each.TryStartEvent())) throw new InvalidOperationException("An event has not begun");
        foreach (var widget in UIPanel.UIPanelService.GetPanel(UIPanelIds.HubWorld).Object.GetAllBelow<IHubWidget>(includeInactive: true)) widget.RefreshEventState();
        for (int i = 0; i < 300; i++) FrameLoop.Step(1 / 60f);
    }
}
