/*
 * Tests reminders from the choice of their time to the gift for opening one. Taking the focus from
 * the game stands for leaving it, which is when notifications are scheduled, and moving
 * OutsideWorld.UtcNow makes them due. A running game shows them through LocalNotificationCentre;
 * for a closed one, HandOver sets a timer of the desktop and Remind answers it. PictureServer and
 * NotedDesktop replace the network and the desktop, and the tests that install them take them out
 * again in a finally block.
 */
using System.Globalization;
using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Outside.Notifications;

namespace Lumavale.Hub;

public class NotificationTests : HubGameTest
{
    static LocalNotificationCentre Centre => LocalNotificationCentre.Current;

    /// <summary>
    /// The last argument of the call asks for three hours' distance. At 08:30 a reminder for 09:00
    /// is too near and moves to the next day, at 05:00 it stays. At 12:00 one for 13:15 stays
    /// although it is only 75 minutes away, because it isn't on the full hour. At 23:30 the coming
    /// midnight is too near, so it is the one after.
    /// </summary>
    [Theory]
    [InlineData("08:30", 9, 0, "2 09:00"), InlineData("05:00", 9, 0, "1 09:00"), InlineData("10:00", 9, 0, "2 09:00")]
    [InlineData("12:00", 13, 15, "1 13:15"), InlineData("13:05", 13, 15, "2 13:15"), InlineData("23:30", 0, 0, "3 00:00")]
    public void Only_reminders_on_the_full_hour_keep_three_hours_distance(string now, int hour, int minutes, string expected) => Assert.Equal(
        expected, PushNotificationService.GetTimeOfTargetTime(DateTime.Parse($"2026-03-01 {now}", CultureInfo.InvariantCulture), hour, minutes, 3).ToString("d HH':'mm"));

    [Fact]
    public void Notifications_are_scheduled_at_each_leaving_shown_when_due_and_ended_by_the_switch()
    {
        Start(level: 4);
        StepUntilIdle();
        App.SetFocus(false);
        App.SetFocus(true);
        // The second leaving must replace what the first one scheduled. Otherwise the counts below
        // would double.
        App.SetFocus(false);
        var kinds = Centre.Scheduled.Select(scheduled => scheduled.Data).ToList();
        // "return_three_day" comes after three, five and seven days.
        Assert.Equal((1, 3, "morning_push"), (kinds.Count(kind => kind == "venue_one_task_completable"), kinds.Count(kind => kind == "return_three_day"), kinds[^1]));

        List<string> shown = [];
        Centre.Shown += notification => shown.Add(notification.Data);
        // 25 hours make the reminder for one day due, but not the one for two.
        OutsideWorld.UtcNow += TimeSpan.FromHours(25);
        Step(20);
        Assert.Equal((true, false), (shown.Contains("return_one_day"), shown.Contains("return_two_day")));

        Restart();
        Assert.Contains(Centre.Scheduled, scheduled => scheduled.Data == "return_two_day");
        SettingsBehaviour.NotificationsEnabled.Toggle();
        // With the switch off, leaving schedules nothing, and what was scheduled before is gone as
        // well.
        App.SetFocus(false);
        Assert.Empty(Centre.Scheduled);
    }

    [Fact]
    public void A_picture_is_fetched_ahead_and_goes_with_its_notification()
    {
        // The handler is shared by the whole process, so the old one is kept and put back even if
        // the test fails.
        var network = Web.Handler;
        Web.Handler = new PictureServer();
        try
        {
            Start(level: 4);
            // The service asks for notifications by an event, and a listener answers by adding its
            // own to the queue of the request.
            EventManager.Listen<NotificationEvents.NotificationBuilderRequest>((_, request) => request.notificationQueue.Add(
                new("cake", PushNotificationService.LocalNow.AddHours(1), [new LocID("Play")], imageHttpUrl: "https://pictures.test/cake.png")));
            // The picture must have arrived before the game is left, as the scheduled notification
            // carries the path of a local file and not the address.
            StepUntil(Service.Get<PushNotificationService>().PredownloadEmbeddedNotificationImages());
            App.SetFocus(false);
            Assert.Equal([1, 2, 3], File.ReadAllBytes(Centre.Scheduled.Single(scheduled => scheduled.Data == "cake").Attachment!));
        }
        finally { Web.Handler = network; }
    }

    [Fact]
    public void For_a_closed_game_the_desktops_timer_brings_the_newest_due_notification_once()
    {
        var desktop = new NotedDesktop();
        LocalNotificationCentre.Desktop = desktop;
        try
        {
            // A fixed time, because the expected timer texts contain it.
            OutsideWorld.UtcNow = new DateTime(2026, 3, 1, 8, 0, 0, DateTimeKind.Utc);
            // Scheduled with the latest first, so the timer below has to pick the earliest time
            // itself.
            foreach (int hours in (int[])[9, 2, 1]) Centre.Schedule(new Notification($"after {hours}", $"Text {hours}", OutsideWorld.UtcNow.AddHours(hours)));
            Centre.HandOver();
            Assert.Null(LocalNotificationCentre.Remind());

            OutsideWorld.UtcNow += TimeSpan.FromHours(3);
            // While the data folder is claimed, as by a running game, nothing is brought.
            using (DataFolder.Claim()) Assert.Null(LocalNotificationCentre.Remind());
            // The ones after one and two hours are both due. Only the newer is shown, and the
            // older is dropped, as the next call shows.
            Assert.Equal("after 2", LocalNotificationCentre.Remind()?.Data);
            Assert.Null(LocalNotificationCentre.Remind());
            // HandOver sets the timer one second after the first notification is due. Remind sets
            // the next one, for the notification after nine hours, before it shows the text. The
            // calls that returned null asked the desktop for nothing.
            Assert.Equal(["--on-calendar=2026-03-01 09:00:01 UTC", "--on-calendar=2026-03-01 17:00:01 UTC", "Text 2"], desktop.Asked);
        }
        finally { LocalNotificationCentre.Desktop = null; }
    }

    [Fact]
    public void An_opening_brings_one_gift_which_is_offered_again_after_a_failure()
    {
        int grants = 0;
        OutsideWorld.Called += call => grants += call.Contains("GrantItemDirectly") ? 1 : 0;
        OutsideWorld.Fail(Fault.Refused, on: "GrantItemDirectly");
        // Opened before Start, as when a click on a notification launches the game.
        Centre.Open("night_push");
        Start(level: 4, coins: 0);
        TapTwice();
        StepUntilOpen(UIPanelIds.Error).UI_ClosePopup_Confirm();
        Assert.NotEmpty(TakeErrors());

        Step(60);
        // Returning to the main menu offers the gift again, since the first claim was refused.
        Screens.Hub.FSM_HubWorld.FSM.ChangeState("MainMenu");
        TapTwice();
        StepUntilIdle();
        App.SetFocus(false);
        App.SetFocus(true);
        Screens.Hub.FSM_HubWorld.FSM.ChangeState("MainMenu");
        StepUntilIdle();
        // Two grants are the refused one and the successful one: neither the second taps nor the
        // later return to the game asked for more.
        Assert.Equal((2, false), (grants, IsOpen(UIPanelIds.GameOpenedViaPushNotification)));
        // The gift is either 100 coins or the lives, and exactly one of them must have arrived.
        Assert.True((Player.Currency.Coins == 100) ^ Player.Inventory!.Items.Any(item => item.ItemId == "infinite_lives_15_min"));
    }

    [Fact]
    public void The_counter_of_lives_shows_the_gift_when_it_has_landed()
    {
        Centre.Open("return_three_day");
        Start(level: 4);
        bool AreLivesCounted() => Screens.Hub.PNL_Currency.Instance.heartsText.Object.ActiveSelf;
        var counted = new List<bool>();
        // Notes whether the counter is visible at the moment the gift starts to move, when it must
        // not have changed yet.
        EventManager.Listen<RewardItemMoveEvent>(() => counted.Add(AreLivesCounted()));
        StepUntilOpen(UIPanelIds.GameOpenedViaPushNotification);
        // Sets the gift by hand, because the one drawn could be coins, which don't affect the
        // counter of lives.
        Screens.Hub.PNL_OpenedAppViaPushNotification.Instance.SetGift("return_three_day", Assets.Load<RewardsPackage>("account/gifts/lives"));
        TapTwice();
        StepUntil(() => counted.Count > 0);
        StepUntilIdle();
        Step(200);
        Assert.Equal((true, false), (Assert.Single(counted), AreLivesCounted()));
    }

    static void TapTwice()
    {
        var gift = StepUntilOpen(UIPanelIds.GameOpenedViaPushNotification);
        Step(60);
        for (int i = 0; i < 2; i++) Touch(gift.Object.FindDeep("Tap")!); // the first tap claims the gift, the second does nothing
    }

    sealed class PictureServer : HttpMessageHandler
    {
        /// <summary>
        /// Answers any address with the same three bytes. The response is new for each request, as
        /// its content can be used up or disposed.
        /// </summary>
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
            Task.FromResult(new HttpResponseMessage { Content = new ByteArrayContent([1, 2, 3]) });
    }

    /// <summary>Its player clicks whatever is shown.</summary>
    sealed class NotedDesktop() : Desktop(["game"])
    {
        public List<string> Asked { get; } = [];

        protected override string Run(string program, string[] arguments)
        {
            // For notify-send the condition holds for each argument, so the last one is noted,
            // which is the text. For other programs it is the timer option, and a call without one
            // makes Last throw.
            Asked.Add(arguments.Last(argument => program == "notify-send" || argument.StartsWith("--on-")));
            return "default";
        }
    }
}
