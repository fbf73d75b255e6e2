using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Events;
using Lumavale.Outside;

namespace Lumavale.Tests;

public class EventServiceTests : PlayerGameTest
{
    public EventServiceTests()
    {
        string folder = Directory.CreateDirectory(DataFolder.File("more/events/picnic")).FullName;
        File.WriteAllText(Path.Combine(folder, "event.xml"), """
            <Picnic EventID="picnic" RepeatingEvent="true"><EventSchedules><Item Start="2024-08-05" End="2024-08-06" RepeatType="Weeks"/></EventSchedules></Picnic>
            """);
        Assets.Mount(DataFolder.File("more"));
    }

    static Picnic Event => RealtimeEventService.Find<Picnic>()!;

    static QVRealtimeEventService Events => Service.Get<QVRealtimeEventService>();

    [Fact]
    public void An_instance_runs_once_in_a_repeat_and_what_a_failed_push_left_goes_with_the_next()
    {
        Start();
        Assert.True(Event.TryStartEvent());
        Event.TryEndEvent();
        Assert.False(Event.TryStartEvent());
        Step(30);
        Event.TypedPlayerEventData.Sandwiches = 3;
        Event.QueueEventSave();
        OutsideWorld.Fail(Fault.Refused, "UpdateUserData");
        var push = Events.SaveBatchedItems();
        StepUntil(() => push.IsFaulted);
        StepUntil(Events.SaveBatchedItems());
        TakeErrors();

        OutsideWorld.UtcNow += TimeSpan.FromDays(7);
        Restart();
        Assert.True(Event.TryStartEvent());
        Assert.Equal((3, 2), (Event.TypedPlayerEventData.Sandwiches, Event.PlayerEventData.StartedEvents));
    }

    [Theory]
    [InlineData("""{"Sandwiches": "many", "StartedEvents": 4}""")]
    [InlineData("""{"Guests": null, "StartedEvents": 4}""")]
    public void A_record_that_cannot_be_read_begins_anew(string stored)
    {
        Start();
        StepUntil(ServerService.Server.UserData.SaveAsync(Event.DataKey, JsonNode.Parse(stored), UserDataStorageType.TitleData, "Test"));
        Restart();
        Assert.Equal(0, Event.PlayerEventData.StartedEvents);
        Assert.Contains("picnic", Assert.Single(TakeErrors()));
    }

    public sealed class Picnic : RealtimeEventScriptable<Basket, EventSchedule>;

    public sealed class Basket : EventPlayerData
    {
        public int Sandwiches;
        public List<string> Guests = [];
    }
}
