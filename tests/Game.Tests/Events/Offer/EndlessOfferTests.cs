using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Screens.Hub;
using Lumavale.Screens.Level;
using Lumavale.Services;
using Lumavale.Store;

namespace Lumavale.Events;

public class EndlessOfferTests : LevelFlowTest
{
    const int Coins = 1000;

    static readonly DateTime friday = new(2026, 1, 9, 10, 0, 0, DateTimeKind.Utc);
    static readonly PanelID Main = UIPanelIds.EndlessOfferPanel;

    static EndlessOfferScriptable Offer => EndlessOfferScriptable.Current!;

    static int Stage => Offer.TypedPlayerEventData.CurrentStage;

    static int StoredCoins => Stored(player => player.Inventory.Balance("CN"));

    [Fact]
    public void Its_stages_are_taken_in_order_and_it_begins_again_next_week()
    {
        StartOn(friday);
        Service.Get<StoreService>().DEBUG_SetOverrideStoreSegmentation((int)StoreSegmentNames.NonBuyers);
        Press("Wait");
        Assert.Equal(0, Stage);
        foreach (var (index, stage) in Offer.GetCurrentConfig()!.OfferItems.Index())
        {
            Press("Take");
            if (stage.adClaim) StoreGameTest.WatchClip();
            if (stage.productIAP != "") StoreGameTest.AnswerSheet();
            StepUntil(() => Stage == index + 1, 600);
            Step(180);
        }
        StepUntilIdle();
        Assert.Equal((Coins + 100 + 2400 + 6500, false), (StoredCoins, Offer.IsOnOffer));
        Assert.Null(Offer.GetIAPItem());

        RestartOn(friday.AddDays(7));
        StepUntilOpen(Main);
        Assert.Equal(9, Offer.RemainingRewards);
    }

    [Theory]
    [InlineData(Fault.LostBefore, false)]
    [InlineData(Fault.LostAfter, false)]
    [InlineData(Fault.Doubled, false)]
    [InlineData(Fault.TicketExpired, false)]
    [InlineData(Fault.Late, false)]
    [InlineData(Fault.Late, true)]
    public void A_free_stage_is_paid_once(Fault fault, bool restarts)
    {
        StartOn(friday);
        OutsideWorld.Fail(fault, on: CommonFunctionModel.FunctionName);
        Press("Take");
        Step(10);
        if (!restarts) StepUntil(Offer.WaitForPreviousTask());
        Assert.All(TakeErrors(), error => Assert.Contains("ConnectionError", error));

        RestartOn(friday.AddHours(1));
        Assert.Equal((Coins + 100, 1), (StoredCoins, Stage));
    }

    [Theory]
    [InlineData(Fault.LostAfter), InlineData(Fault.Doubled), InlineData(Fault.TicketExpired)]
    public void A_bought_stage_is_paid_once(Fault fault)
    {
        StartOn(friday);
        GoToPaidStage();
        OutsideWorld.Fail(fault, on: CommonFunctionModel.FunctionName);
        Press("Take");
        StoreGameTest.AnswerSheet();
        StepUntil(Offer.WaitForPreviousTask());
        Assert.All(TakeErrors(), error => Assert.Contains("ConnectionError", error));
        Assert.Equal((Coins + 2400, 4, null), (StoredCoins, Stage, Offer.GetIAPItem()));
    }

    [Fact]
    public void A_bought_stage_that_is_delayed_is_told_and_not_paid_again()
    {
        StartOn(friday);
        GoToPaidStage();
        OutsideWorld.Fail(Fault.Outage, on: "CreditOrder", times: 2); // the first press tries twice
        for (int press = 1; press <= 2; press++)
        {
            Press("Take");
            if (press == 1) StoreGameTest.AnswerSheet();
            StepUntilOpen(UIPanelIds.PurchaseCanceled);
            Touch(UIPanelIds.PurchaseCanceled, "Ok");
            StepUntil(() => !IsOpen(UIPanelIds.PurchaseCanceled), 60);
        }
        StepUntil(() => Offer.GetIAPItem() != null);
        Press("Take");
        StepUntil(Offer.WaitForPreviousTask());
        Assert.Equal((Coins + 2400, 4, 199), (StoredCoins, Stage, Stored(player => player.Core.TotalRMSpend)));
        TakeErrors();
    }

    [Fact]
    public void A_record_whose_save_needs_a_new_login_is_not_replaced_by_what_that_login_brings()
    {
        StartOn(friday);
        Offer.TypedPlayerEventData.CurrentStage = 3;
        OutsideWorld.Fail(Fault.TicketExpired, on: "UpdateUserData");
        StepUntil(Offer.SaveEventDataAsync());
        Assert.Equal(3, Stage);
    }

    [Fact]
    public void It_covers_the_hub_in_the_widest_window()
    {
        StartOn(friday);
        Display.Resize(5120, 1080);
        Step(2);
        var edge = Camera.Main!.ToWorld(new(1, 540));
        Assert.IsType<PNL_EndlessOffer>(UIEvents.TopAt(edge)?.GetAbove<UIPanel>());
    }

    [Fact]
    public void A_stage_that_is_refused_is_on_offer_again()
    {
        StartOn(friday);
        OutsideWorld.Fail(Fault.Refused, on: CommonFunctionModel.FunctionName);
        Press("Take");
        StepUntil(() => Stage == 0, 600);
        Step(45);
        Touch("Error", "Retry");
        TakeErrors();

        Press("Take");
        StepUntil(Offer.WaitForPreviousTask());
        Assert.Equal((Coins + 100, 1), (StoredCoins, Stage));
    }

    [Fact]
    public void A_bundle_that_was_bought_is_claimed_though_the_game_stayed_closed_past_the_end()
    {
        StartOn(friday);
        GoToPaidStage();
        OutsideWorld.Fail(Fault.Hangs, on: CommonFunctionModel.FunctionName);
        Press("Take");
        StoreGameTest.AnswerSheet();
        StepUntil(() => Offer.GetIAPItem() != null, 600);

        RestartOn(friday.AddDays(30));
        StepUntilIdle();
        Assert.Equal((Coins + 2400, false), (StoredCoins, Offer.PlayerEventData.EventIsActive));
    }

    /// <param name="fault">The backend is away when the payment is credited, or the game is closed on it.</param>
    [Theory]
    [InlineData(Fault.Outage, 3, 2400)]
    [InlineData(Fault.Hangs, 6, 6500)]
    public void A_payment_that_is_credited_when_its_day_is_over_buys_its_stage(Fault fault, int stage, int gift)
    {
        StartOn(friday);
        GoToPaidStage(stage);
        OutsideWorld.Fail(fault, on: "CreditOrder", times: fault == Fault.Outage ? 2 : 1);
        Press("Take");
        StoreGameTest.AnswerSheet();
        Step(60);

        OutsideWorld.Fail(Fault.Outage, on: "CreditOrder");
        RestartOn(friday.AddDays(1));
        StepUntilIdle();
        Assert.Equal((Coins, true), (StoredCoins, Offer.PlayerEventData.EventIsActive));
        StepUntilOpen(UIPanelIds.LatePrize);
        Assert.Equal((Coins + gift, Coins), (StoredCoins, PNL_Currency.GetCurrencyAmountShown("CN")));
        Touch(UIPanelIds.LatePrize, "Tap");
        Step(180);
        Assert.Equal((Coins + gift, false), (PNL_Currency.GetCurrencyAmountShown("CN"), Offer.PlayerEventData.EventIsActive));
        TakeErrors();
    }

    [Fact]
    public void A_payment_that_is_never_credited_holds_up_no_other_offer()
    {
        StartOn(friday);
        GoToPaidStage();
        OutsideWorld.Fail(Fault.Outage, on: "CreditOrder", times: 99);
        Press("Take");
        StoreGameTest.AnswerSheet();
        Step(60);
        RestartOn(friday.AddDays(7));
        StepUntilOpen(Main);
        Assert.Equal((2, 0), (Offer.PlayerEventData.StartedEvents, Stage));
        TakeErrors();
    }

    [Fact]
    public void A_bundle_from_an_earlier_day_brings_what_was_paid_for_and_takes_no_stage()
    {
        RunOnly<EndlessOfferScriptable>(friday);
        var bundle = Title.Item("endless_offer_2");
        Start(level: 21, Coins, player => player.Inventory.Keep(bundle));
        StepUntilOpen(Main);
        Assert.Equal((Coins + 6500, 0, null), (StoredCoins, Stage, Offer.GetIAPItem()));
    }

    [Fact]
    public void A_bundle_that_no_stage_names_any_more_buys_the_next_paid_one()
    {
        RunOnly<EndlessOfferScriptable>(friday).configs[0].OfferItems.RemoveAll(item => item.productIAP == "endless_offer_2");
        var bundle = Title.Item("endless_offer_2");
        Start(level: 21, Coins, player => player.Inventory.Keep(bundle));
        StepUntilOpen(Main);
        GoToPaidStage();
        Press("Take");
        StepUntil(() => Stage == 4, 600);
        Assert.Equal((Coins + 2400, null), (StoredCoins, Offer.GetIAPItem()));
    }

    [Fact]
    public void The_clock_closes_its_screen_and_takes_its_button()
    {
        StartOn(friday);
        OutsideWorld.UtcNow = friday.AddDays(1);
        StepUntilIdle();
        Assert.False(Offer.PlayerEventData.EventIsActive);
        Assert.False(Panels.GetPanel(UIPanelIds.HubWorld).Object.FindDeep("EndlessOffer")!.ActiveSelf);
    }

    [Fact]
    public void A_level_without_moves_leads_to_it_and_back()
    {
        StartOn(friday);
        Touch(Main, "Close");
        EnterLevel();
        Lose();
        Step(240);
        Touch(Match3PanelIDs.OutOfMovesPanel, "Gifts");
        Press("Take");
        Step(30);
        Touch(Main, "Close");
        StepUntil(() => !IsOpen(Main), 600);
        Assert.Equal((Coins + 100, true), (StoredCoins, IsOpen(Match3PanelIDs.OutOfMovesPanel)));
    }

    [Fact]
    public void A_purchase_that_outlasts_it_is_delivered()
    {
        StartOn(friday);
        GoToPaidStage();
        Press("Take");
        StepUntilOpen(PNL_AppStoreSheet.Id);
        OutsideWorld.UtcNow = friday.AddDays(1);
        Step(120);
        StoreGameTest.AnswerSheet();
        StepUntilIdle();
        Assert.Equal((Coins + 2400, Coins + 2400, false), (StoredCoins, PNL_Currency.GetCurrencyAmountShown("CN"), Offer.PlayerEventData.EventIsActive));
    }

    [Fact]
    public void An_advert_that_outlasts_it_gives_its_gift()
    {
        StartOn(friday);
        var (stage, watched) = Offer.GetCurrentConfig()!.OfferItems.Index().First(each => each.Item.adClaim);
        watched.customRewards = new() { Rewards = [new() { ItemID = "CN", Amount = 70, Type = RewardType.Currency }] };
        Offer.TypedPlayerEventData.CurrentStage = stage;
        StepUntil(Offer.SaveEventDataAsync());
        Press("Take");
        StepUntilOpen(PNL_Advert.Id);
        OutsideWorld.UtcNow = friday.AddDays(1);
        StoreGameTest.WatchClip();
        StepUntilIdle();
        Assert.Equal((Coins + 70, Coins + 70, false), (StoredCoins, PNL_Currency.GetCurrencyAmountShown("CN"), Offer.PlayerEventData.EventIsActive));
    }

    [Fact]
    public void Out_of_moves_it_is_a_page_beside_the_pack_and_a_swipe_turns_to_it()
    {
        StartOn(friday);
        Service.Get<StoreService>().DEBUG_SetOverrideStoreSegmentation((int)StoreSegmentNames.NonBuyers);
        Service.Get<AdService>().ForceAdUnavailable = true; // beside an advert there are no offers
        Touch(Main, "Close");
        EnterLevel();
        Lose();
        Step(240);
        var popup = Panels.GetPanel(Match3PanelIDs.OutOfMovesPanel).Object;
        var window = popup.FindDeep("Offers")!.Rect!.WorldBounds;
        var pages = popup.GetAllBelow<ContinueOffer>().ToArray();
        Assert.Equal(2, pages.Length);
        foreach (var (page, way) in new[] { (1, -1), (1, -1), (0, 1) })
        {
            Swipe(window.Center, new(way * window.Width * .7f, 0));
            Step(90);
            Assert.Equal(window.Center.X, pages[page].Object.Rect!.WorldBounds.Center.X, .05f);
        }
    }

    [Fact]
    public void A_level_that_outlasts_it_does_not_lead_there_and_a_clock_that_goes_back_does_not_bring_it_again()
    {
        StartOn(friday);
        Touch(Main, "Close");
        EnterLevel();
        OutsideWorld.UtcNow = friday.AddDays(1);
        Lose();
        Step(240);
        Assert.Null(Panels.GetPanel(Match3PanelIDs.OutOfMovesPanel).Object.GetBelow<EndlessContinueOffer>());
        Touch(Match3PanelIDs.OutOfMovesPanel, "GiveUp");
        StepUntilOpen(Match3PanelIDs.RetryPanel);
        Touch(Match3PanelIDs.RetryPanel, "Close");
        StepUntilIdle();
        Assert.False(Offer.PlayerEventData.EventIsActive);

        RestartOn(friday);
        StepUntilIdle();
        Assert.Equal((false, 1), (Offer.IsOnOffer, Offer.PlayerEventData.StartedEvents));
    }

    static void StartOn(DateTime day)
    {
        RunOnly<EndlessOfferScriptable>(day);
        Start(level: 21, Coins);
        StepUntilOpen(Main);
    }

    static void GoToPaidStage(int stage = 3)
    {
        Offer.TypedPlayerEventData.CurrentStage = stage;
        StepUntil(Offer.SaveEventDataAsync());
    }

    static void RestartOn(DateTime day)
    {
        Stop();
        RunOnly<EndlessOfferScriptable>(day);
        Start();
    }

    /// <summary>Presses the button of that name on the foremost card that shows one.</summary>
    internal static void Press(string name)
    {
        var cards = StepUntilOpen(Main).Object.GetAllBelow<UI_EndlessOfferCard>();
        Touch(cards.Select(card => card.Object.FindDeep(name)!).Last(button => button.IsActive));
    }
}
