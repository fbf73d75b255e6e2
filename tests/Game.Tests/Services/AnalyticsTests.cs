using System.Text.Json.Nodes;
using Lumavale.Outside;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Tests;

public class AnalyticsTests : PlayerGameTest
{
    /// <summary>All that was recorded, in its order.</summary>
    public static List<(string Name, JsonNode? Parameters)> Recorded() => !File.Exists(DataFolder.File(RecordBook.FileName)) ? [] :
        [.. File.ReadLines(DataFolder.File(RecordBook.FileName)).Select(line => JsonNode.Parse(line)!).Select(line => ($"{line["name"]}", line["parameters"]))];

    [Fact]
    public void An_event_gets_what_it_asks_for_and_what_all_get_even_if_a_feature_fails()
    {
        Start(level: 12, coins: 700);
        QVAnalyticsService.OnFillDefaultParameters += (_, _) => throw new InvalidOperationException("No idea");
        QVAnalyticsService.AddAutofillGetter("weather", () => "fine");
        QVAnalyticsService.AddAutofillGetter("wind", () => null);
        Service.Get<IQVAnalyticsService>().FireEvent(
            "picnic", new Dictionary<string, object?> { ["guests"] = 1, ["coins"] = 5 }.Request("weather", "wind", "rain", "currentTaskID"));

        var picnic = Recorded().Single(line => line.Name == "picnic").Parameters!.AsObject();
        Assert.Equal("1 700 fine 0 12", string.Join(' ', "guests coins weather currentTaskID match3LevelIndex".Split(' ').Select(name => picnic[name])));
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

        var (custom, standard) = (Recorded()[^2], Recorded()[^1]);
        Assert.Equal(("igeEvent", "transaction"), (custom.Name, standard.Name));
        Assert.Matches("^[A-Z0-9]{10}$", $"{custom.Parameters!["transactionID"]}");
        Assert.Equal($"{custom.Parameters["transactionID"]}", $"{standard.Parameters!["TransactionId"]}");
        var received = standard.Parameters["ProductsReceived"]!;
        Assert.Equal("""[{"Name":"CN","Kind":"PREMIUM_GRIND","Amount":2500}]""", received["VirtualCurrencies"]!.ToJsonString());
        Assert.Equal(4, received["Items"]!.AsArray().Count);
    }

    public static TheoryData<string, Fault> Troubles()
    {
        var all = new TheoryData<string, Fault>();
        foreach (string service in "Consent. Attribution. Platform. Analytics. Subscriptions. SocialEvents. Store. Adverts.".Split(' '))
            foreach (var fault in (Fault[])[Fault.Hangs, Fault.Outage]) all.Add(service, fault);
        return all;
    }

    [Theory]
    [MemberData(nameof(Troubles))]
    public void No_outside_service_keeps_the_game_from_starting(string service, Fault fault)
    {
        bool wasCalled = false;
        OutsideWorld.Called += name => wasCalled |= name.StartsWith(service);
        OutsideWorld.Fail(fault, service, PlannedFault.Always);
        Start();
        Assert.True(wasCalled);
        Assert.InRange(Time.UnscaledNow, 0, 20);
        TakeErrors();
    }
}
