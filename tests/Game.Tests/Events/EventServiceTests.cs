using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.Hub;
using Lumavale.Outside;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

public class EventServiceTests : HubGameTest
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
        Step(30); // until the event's start and end are saved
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

    [Fact]
    public void The_hubs_button_for_an_event_comes_and_goes_in_the_visit_that_starts_and_ends_it()
    {
        OutsideWorld.UtcNow = new(2024, 8, 5, 10, 0, 0, DateTimeKind.Utc);
        RunOnly<Picnic>();
        Start(level: 3);
        var button = new SceneObject("Picnic", Panels.GetPanel(UIPanelIds.HubWorld).Object);
        button.Add<PicnicButton>();
        button.SetActive(false);
        StepUntilIdle();
        Assert.True(button.ActiveSelf);

        OutsideWorld.UtcNow += TimeSpan.FromDays(1);
        StepUntil(FSM_HubWorld.RefreshHubWorldPopups());
        Assert.False(button.ActiveSelf);
    }

    public sealed class Picnic : RealtimeEventScriptable<Basket, EventSchedule>, IRefreshableRealtimeEvent
    {
        public Task<bool> RefreshEvent()
        {
            if (Now >= PlayerEventData.EventEndDateTime) TryEndEvent();
            TryStartEvent();
            return Task.FromResult(false);
        }
    }

    public sealed class PicnicButton : Component, IHubWidget
    {
        public void RefreshEventState() => Object.SetActive(Event.PlayerEventData.EventIsActive);
    }

    public sealed class Basket : EventPlayerData
    {
        public int Sandwiches;
        public List<string> Guests = [];
    }
}
