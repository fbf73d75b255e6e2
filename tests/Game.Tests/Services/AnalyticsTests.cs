/*
 * Checks what the analytics service writes to the record book, and that the game reaches the hub
 * when an outside service fails. The first tests start the game, send an event or a transaction
 * and read the file back through Recorded, which parses it anew on each call, one JSON object a
 * line. Clock, running events and faults have to be set before Start, because the start itself
 * already uses them. The last test crosses each service name with two kinds of fault.
 */
using System.Text.Json.Nodes;
using Lumavale.Events;
using Lumavale.Hub;
using Lumavale.Outside;
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

public class AnalyticsTests : HubGameTest
{
    /// <summary>All that was recorded, in its order.</summary>
    public static List<(string Name, JsonNode? Parameters)> Recorded() => !File.Exists(DataFolder.File(RecordBook.FileName)) ? [] :
        [.. File.ReadLines(DataFolder.File(RecordBook.FileName)).Select(line => JsonNode.Parse(line)!).Select(line => ($"{line["name"]}", line["parameters"]))];

    [Fact]
    public void An_event_gets_what_it_asks_for_and_what_all_get_even_if_a_feature_fails()
    {
        Start(level: 12, coins: 700);
        // This handler throws while the parameters are being filled in. The event must still be
        // recorded with the rest, and the failure must show up as exactly one error.
        QVAnalyticsService.OnFillDefaultParameters += (_, _) => throw new InvalidOperationException("No idea");
        QVAnalyticsService.AddAutofillGetter("weather", () => "fine");
        QVAnalyticsService.AddAutofillGetter("wind", () => null);
        // Of the four requested names, "wind" has a getter that gives null and "rain" has none
        // here. Both must be left out of the record, not written as null.
        Service.Get<IQVAnalyticsService>().FireEvent(
            "picnic", new Dictionary<string, object?> { ["guests"] = 1, ["coins"] = 5 }.Request("weather", "wind", "rain", "currentTaskID"));

        var picnic = Recorded().Single(line => line.Name == "picnic").Parameters!.AsObject();
        // The player's coins, which all events get, replace the event's own 5.
        Assert.Equal("1 700 fine 0 12", string.Join(' ', "guests coins weather currentTaskID match3LevelIndex".Split(' ').Select(name => picnic[name])));
        // The scene sequence was not requested, so it must be missing as well.
        Assert.DoesNotContain(picnic, entry => entry.Key is "wind" or "rain" or "currentSceneSequence");
        Assert.DoesNotContain(Device.UniqueId, File.ReadAllText(DataFolder.File(RecordBook.FileName)));
        Assert.Contains("No idea", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_transaction_is_sent_twice_under_one_id_with_the_contents_of_its_bundle()
    {
        Start();
        var analytics = Service.Get<IQVAnalyticsService>();
        analytics.RecordTransaction("store", "pack", isSink: false, TransactionKind.PURCHASE, analytics.ProductFromItemId("qv_offer_1", "bundle"), analytics.ProductFromRealMoney(199, "USD"));

        // One call writes two lines, the custom event first and the standard one after it, so they
        // are the last two of the record.
        var custom = Recorded()[^2];
        var standard = Recorded()[^1];
        Assert.Equal(("igeEvent", "transaction"), (custom.Name, standard.Name));
        Assert.Matches("^[A-Z0-9]{10}$", $"{custom.Parameters!["transactionID"]}");
        Assert.Equal($"{custom.Parameters["transactionID"]}", $"{standard.Parameters!["TransactionId"]}");
        var received = standard.Parameters["ProductsReceived"]!;
        // The bundle is unpacked by kind: its 2500 coins stand under the currencies, while the
        // items are counted below.
        Assert.Equal("""[{"Name":"CN","Kind":"PREMIUM_GRIND","Amount":2500}]""", received["VirtualCurrencies"]!.ToJsonString());
        Assert.Equal(4, received["Items"]!.AsArray().Count); // the bundle itself and its three power-ups
    }

    /// <summary>
    /// Each row holds an event, a day in January and pairs of parameter and pattern. Pairs are
    /// split at spaces and then at the equals sign, so a pattern can contain neither. The day must
    /// be one on which the event runs by the weekly schedules of PlayerGameTest. Day 9, for
    /// instance, is a Friday, when the offer runs until midnight: at ten o'clock 14 hours or 50400
    /// seconds are left, which fits 50[0-9]{3}.
    /// </summary>
    [Theory]
    [InlineData("cascade", 5, "currentCascadeGoalType=BlueDiamondTile currentCascadeRewardStage=0 totalCascadePoints=0 currentCascadeTimer=1.1 currentCascadeEventEndDate=.*2026")]
    [InlineData("rush", 5, "DailyRushQuestTimer=1[34]: DailyRushTaskSequence=0 DailyRushTaskCategory=[^N] eventSummary=.*drw_ eventWallet=.*monthly_pts")]
    [InlineData("party", 5, "PartyQuestSequence=[01] PartyQuestEndTime=.*2026 PartyQuestEndTimer=[0-9] PartyQuestCompetitionState=[A-Z]")]
    [InlineData("lottery", 7, "eventSummary=.*lottery_honeymoon_ eventWallet=.*lottery_tokens eventTimers=.*2026-01-10 eventItems=.*lottery")]
    [InlineData("offer", 9, "endlessOfferSequence=0 endlessOfferTimeRemaining=50[0-9]{3}$ currentCascadeGoalType=NONE currentCascadeRewardStage=-1")]
    [InlineData("race", 7, "eventSummary=.*race_ eventWallet=.*race_points eventTuning=.*goal")]
    [InlineData("duel", 6, "eventSummary=.*1v1_ eventWallet=.*1v1_points eventTuning=.*repeat")]
    public void A_transaction_tells_of_the_event_that_is_running(string name, int dayInJanuary, string patterns)
    {
        OutsideWorld.UtcNow = new DateTime(2026, 1, dayInJanuary, 10, 0, 0, DateTimeKind.Utc);
        // Given the base class, this lets all timed events run, so the day decides which of them
        // are on.
        RunOnly<BaseRealtimeEvent>();
        Start(level: 60);
        var liveEvent = Assets.Load<BaseRealtimeEvent>($"events/{name}/event");
        liveEvent.TryStartEvent();
        Service.Get<IQVAnalyticsService>().RecordTransaction("picnic", "picnic", isSink: true, TransactionKind.SALE, new(), new());

        // Looked up by name, because the standard transaction is written after this one. The last
        // is taken in case the start has recorded others.
        var told = Recorded().Last(line => line.Name == "igeEvent").Parameters!;
        Assert.All(patterns.Split(' ').Select(pair => pair.Split('=')), pair => Assert.Matches($"^{pair[0]}={pair[1]}", $"{pair[0]}={told[pair[0]]}"));
    }

    public static TheoryData<string, Fault> Troubles()
    {
        var all = new TheoryData<string, Fault>();
        // The dot at the end belongs to the name: the test compares beginnings, and "Social"
        // without it would also match calls to "SocialEvents.".
        const string services = "Consent. Attribution. Platform. Analytics. Subscriptions. SocialEvents. Social. Store. Adverts. RemoteConfig. Notifications. Content. Maps.";
        foreach (string service in services.Split(' '))
            foreach (var fault in (Fault[])[Fault.Hangs, Fault.Outage]) all.Add(service, fault);
        return all;
    }

    [Theory]
    [MemberData(nameof(Troubles))]
    public void No_outside_service_keeps_the_player_from_the_hub(string service, Fault fault)
    {
        bool wasCalled = false;
        // Listens before the start, so that calls made during it are noticed. Without a call to
        // the service, the test would pass and prove nothing about the fault.
        OutsideWorld.Called += name => wasCalled |= name.StartsWith(service);
        OutsideWorld.Fail(fault, service, PlannedFault.Always);
        if (service == "Social.") Preferences.Set("Social.Name", "Zoë"); // the start asks for the account of a signed-in player, too
        Start(level: 4);
        StepUntilIdle();
        Assert.True(wasCalled);
        // A service that hangs may cost some waiting, but the hub must be reached and idle within
        // 20 seconds on the game's clock.
        Assert.InRange(Time.UnscaledNow, 0, 20);
        TakeErrors();
    }
}
