using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Events;
using Lumavale.Outside.Embedded;
using Lumavale.Utilities;

namespace Lumavale.Playtests;

/// <summary>Checks that the game's record of each event is the one that the backend holds, so that the next start shows the same.</summary>
public sealed class EventsWatchdog : RestWatchdog
{
    public override void Conclude(Playtest test) => LookAtRest(test);

    protected override void LookAtRest(Playtest test)
    {
        var data = EmbeddedBackend.Current!.Inspect(ServerService.User.UserData.UserMasterId)?.Stored.Data;
        foreach (var liveEvent in RealtimeEventService.Instance?.RealtimeEvents.Where(liveEvent => liveEvent.PlayerEventData.StartedEvents > 0) ?? [])
        {
            var stored = JsonNode.Parse(data?.GetValueOrDefault(RealtimeEventSaverPlayFab.GetEventKey(liveEvent.EventID)) ?? "{}")!;
            foreach (var (name, known) in JsonHelper.ToNode(liveEvent.PlayerEventData)!.AsObject())
                if (!JsonNode.DeepEquals(known, stored[name]))
                    test.Report($"{liveEvent.EventID}.{name}: the game has {known?.ToJsonString()}, the backend {stored[name]?.ToJsonString()}");
        }
    }
}
