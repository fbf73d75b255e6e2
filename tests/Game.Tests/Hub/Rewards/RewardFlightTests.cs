/*
 * Sends rewards flying over the hub and checks what is seen in the air, when requests complete and
 * how the counters move. Flights start through ShowBundle or, for a single product,
 * NewSystemShowFlyout; both return a task that is stepped to its end. Conditions given to
 * StepUntil also serve as probes that sample looks and counters while time passes. Where coins
 * fly, the caller passes the balance from which the counter starts, since the record already holds
 * the sum.
 */
using Lumavale.Backend;
using Lumavale.Screens.Hub;
using static Lumavale.Screens.Hub.HubWorldFlyouts;

namespace Lumavale.Hub;

public sealed class RewardFlightTests : RewardTest
{
    static List<UI_RewardFlyout> InTheAir => Instance.Object.GetAllBelow<UI_RewardFlyout>();

    [Fact]
    public void Rewards_of_a_kind_fly_as_one_and_the_counter_rises_with_each_coin()
    {
        // Scattered on purpose, so that merging can't rely on neighbours: lives add up to 30 + 15
        // = 45 minutes, hammers to 3.
        List<string> items = ["infinite_lives_30_min", "booster_hammer", "infinite_lives_15_min", "booster_hammer", "booster_hammer"];
        Title.Catalogue.Add(new() { ItemId = "mixed", ItemClass = "bundle", Bundle = new(items, new() { ["CN"] = 120 }) });
        StartInHub();
        var counts = new List<int>();
        var looks = new HashSet<string>();
        int hits = 0;
        // Reads the counter inside the event, so it must have risen before the event is sent.
        EventManager.Listen<CoinHitEvent>(() => counts.Add(CoinsShown));
        EventManager.Listen<RewardItemHitEvent>(() => hits++);
        var flight = Instance.ShowBundle("mixed", Coins - 120);
        Assert.Equal(Coins - 120, CoinsShown);
        StepUntil(() =>
        {
            // Looks repeat from frame to frame; the set keeps one of each.
            looks.UnionWith(InTheAir.Select(LookOf));
            return flight.IsCompleted;
        });

        // 120 coins land in 12 steps of 10: 1390, 1400 and so on up to 1500.
        Assert.Equal(Enumerable.Range(1, 12).Select(coin => Coins - 120 + 10 * coin), counts);
        Assert.Equal(["hammer | x3", "heart-infinite | 45 min", "hammer", "heart-infinite"], looks); // an item flies without its number
        // Five items make only two hits, one for each kind.
        Assert.Equal((2, 0), (hits, InTheAir.Count));
        AssertCountersFollowTheRecord();
    }

    [Fact]
    public void Every_bundle_can_fly_even_all_at_once()
    {
        StartInHub();
        var bundles = ServerService.CatalogItems.Where(item => item.BundleItems.Count + item.BundleCurrencies.Count > 0).ToList();
        // Without this an empty list would pass, as there would be nothing to wait for.
        Assert.NotEmpty(bundles);
        StepUntil(Task.WhenAll(bundles.Select(bundle => Instance.ShowBundle(bundle.ItemId, previousCash: 0))));
        Assert.Empty(InTheAir);
        AssertCountersFollowTheRecord();
    }

    [Fact]
    public void A_request_waits_for_its_trigger_and_a_faulty_one_harms_no_other()
    {
        StartInHub();
        var nowhere = new PNL_HubWorld.FlyoutOverridePositionArgs([], null, null);
        PNL_HubWorld.FlyoutArgs good = new("booster_hammer", FlyoutPositioningScheme.ThreeBoostersPositioning, 3, emitTriggerArgs: new(EmitTrigger.CustomWait, 7));
        // Each entry spoils the good request in one respect, so a failure points to that respect.
        // The last keeps its positioning scheme, yet an empty list of positions must still be
        // refused.
        PNL_HubWorld.FlyoutArgs[] faulty =
        [
            good with { productID = "nothing" },
            good with { productID = "CN" }, // coins also need previousCash
            good with { emitTriggerArgs = new(EmitTrigger.CustomWait) },
            good with { flyoutPositioningScheme = FlyoutPositioningScheme.OverridePositions },
            good with { flyoutOverridePositionArgs = nowhere },
        ];
        // The fault must be there as soon as the call returns; no frame is stepped.
        Assert.All(faulty, args => Assert.True(MainMenu.NewSystemShowFlyout(args).IsFaulted));
        // Most of the faulty requests carried trigger 7. That nobody waits for it now shows that
        // they left nothing behind.
        Assert.Throws<InvalidOperationException>(() => MainMenu.TriggerCustomFlyout(7));

        var request = MainMenu.NewSystemShowFlyout(good);
        // Long enough for a flight to end, so a reward that is still there is held by its trigger.
        Step(200);
        Assert.Equal("hammer | x3", LookOf(Assert.Single(InTheAir)));
        MainMenu.TriggerCustomFlyout(7);
        StepUntil(request, 100);
        Assert.Empty(InTheAir);
        AssertCountersFollowTheRecord();
    }

    [Fact]
    public void A_booster_that_lands_before_the_coins_does_not_make_their_counter_jump()
    {
        StartInHub();
        PNL_HubWorld.FlyoutArgs booster = new("booster_hammer", FlyoutPositioningScheme.ThreeBoostersPositioning, 1, previousCash: Coins - 120);
        // The booster starts in the same frame as the coins, one frame later, or well into their
        // flight.
        foreach (int framesLater in (int[])[0, 1, 10])
        {
            var coins = MainMenu.NewSystemShowFlyout(booster with { productID = "CN", amount = 120 });
            var counts = new List<int>();
            Step(framesLater);
            var flights = Task.WhenAll(coins, MainMenu.NewSystemShowFlyout(booster));
            StepUntil(() =>
            {
                counts.Add(CoinsShown);
                return flights.IsCompleted;
            });
            // A list that equals its sorted self never falls. A landing booster that refreshed the
            // counter to 1500 too early would give 1380, 1500, 1390 and fail.
            Assert.Equal(counts.Order(), counts);
        }
        AssertCountersFollowTheRecord();
    }

    [Fact]
    public void The_next_popup_waits_until_all_has_landed_and_the_hub_hears_meanwhile()
    {
        StartInHub();
        var inTheAirAtPopup = new List<int>();
        // Notes how many rewards are in the air when the popup's turn comes.
        FSM_HubWorld.AddPopupStep(HubPopupStep.TaskFlow, () =>
        {
            inTheAirAtPopup.Add(InTheAir.Count);
            return true;
        });
        var flight = Instance.ShowBundle("qv_bundle_1", Coins);
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
        Step(60);
        // After 60 frames the menu takes input, but the popup step has not run yet.
        Assert.Equal((true, 0), (MainMenu.GetInteractable(), inTheAirAtPopup.Count));
        StepUntilIdle();
        // Single also proves that the step ran just once.
        Assert.Equal((true, 0), (flight.IsCompleted, Assert.Single(inTheAirAtPopup)));
    }

    [Fact]
    public void A_flight_of_stars_counts_one_for_each()
    {
        StartInHub();
        int before = PNL_Currency.GetCurrencyAmountShown(PNL_Currency.Stars);
        var stars = Place<UI_CurrencyFlyoutExtension>("rewards/flight-stars");
        StepUntil(stars.SpawnFlyoutParticles(4));
        StepUntil(stars.SpawnFlyoutParticles(2));
        // The second flight adds to the first: 4 + 2 = 6.
        Assert.Equal(before + 6, PNL_Currency.GetCurrencyAmountShown(PNL_Currency.Stars));
    }
}
