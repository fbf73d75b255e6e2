using Lumavale.Backend;
using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Outside.AppStore;
using Lumavale.Screens.Hub;
using Lumavale.Services;
using Lumavale.Tutorial;

namespace Lumavale.Store;

public class PurchaseTests : StoreGameTest
{
    const string Pack = "qv_coins_pack_1";

    /// <summary>Gives something of its own, as the lottery's tokens do.</summary>
    sealed class CountedProduct(Func<bool> apply) : IAPProduct
    {
        public override AsyncResult<bool> ApplyProduct() => AsyncResult<bool>.CreateAlreadyCompleted(apply());
    }

    int applied, failingApplications;

    /// <param name="killedAt">The game is killed as this call sets out.</param>
    /// <param name="answer">What the buyer hears; none when the game doesn't live to say.</param>
    /// <param name="arrivesAtOnce">Without a restart.</param>
    [Theory]
    [InlineData("bought", null, "", 0, null, true, true, 1)]
    [InlineData("cancelled", null, "", 0, null, false, false, 0)]
    [InlineData("payment refused", Fault.Refused, "Store.Pay", 1, null, false, false, 0)]
    [InlineData("payment hangs", Fault.Hangs, "Store.Pay", 1, null, false, false, 0)]
    [InlineData("paid, answer lost", Fault.LostAfter, "Store.Pay", 1, null, false, true, 1)]
    [InlineData("paid twice over the line", Fault.Doubled, "Store.Pay", 1, null, true, true, 1)]
    [InlineData("credited, answer lost", Fault.LostAfter, "CreditOrder", 1, null, true, true, 1)]
    [InlineData("credited late", Fault.Late, "CreditOrder", 1, null, true, true, 1)]
    [InlineData("backend away", Fault.Outage, "CreditOrder", 3, null, false, true, 1)]
    [InlineData("delivered twice", Fault.Doubled, "Store.Deliver", 1, null, true, true, 1)]
    [InlineData("delivered late", Fault.LostBefore, "Store.Deliver", 2, null, false, true, 1)]
    [InlineData("confirmation lost", Fault.LostBefore, "Store.Confirm", 1, null, true, true, 1)]
    [InlineData("inventory unreadable at first", Fault.Outage, "GetUserInventory", 1, null, true, true, 1)]
    [InlineData("application fails", null, "", 0, null, false, true, 1)]
    [InlineData("killed before the credit", Fault.Hangs, "CreditOrder", 1, "CreditOrder", null, false, 1)]
    [InlineData("killed before the delivery", Fault.Hangs, "Store.Deliver", 1, "Store.Deliver", null, false, 1)]
    public void A_paid_order_is_granted_exactly_once(string what, Fault? fault, string on, int times, string? killedAt, bool? answer, bool arrivesAtOnce, int grants)
    {
        Prepare(player => (player.Core.Level, player.Core.CompletedFTUEs) = (2, FTUEService.AllCompleted));
        StartWithCountedProduct();
        failingApplications = what == "application fails" ? 1 : 0;
        if (fault != null) OutsideWorld.Fail(fault.Value, on, times);
        bool isKilled = false;
        OutsideWorld.Called += name => isKilled |= killedAt != null && name.Contains(killedAt);

        var buying = Store.PurchaseItem(Pack);
        AnswerSheet(buys: what != "cancelled");
        StepUntil(() => isKilled || buying.IsCompleted);
        Assert.Equal(answer, isKilled ? null : StepUntil(buying));
        if (!isKilled) Step(22 * 60);
        Assert.Equal(arrivesAtOnce ? (3900, 1) : (1500, 0), (Player.Currency.Coins, applied));

        for (int start = 0; start < 2; start++)
        {
            Stop();
            StartWithCountedProduct();
        }
        Assert.Equal((1500 + grants * 2400, grants, grants * 199), (Player.Currency.Coins, applied, Stored(player => player.Core.TotalRMSpend)));
        Assert.Equal(grants * 199, Player.CoreData.LastFivePurchasePrices.Sum());
        Assert.Equal(grants, AnalyticsTests.Recorded().Count(line => line.Name == "transaction"));
        Assert.Equal(grants == 1 ? StoreSegmentNames.NewBuyers : StoreSegmentNames.NewPlayers, Store.StoreSegmentation);
        Assert.DoesNotContain(Pack, File.Exists(DataFolder.File("orders.json")) ? File.ReadAllText(DataFolder.File("orders.json")) : "");
        if (answer != true || fault == Fault.Outage) TakeErrors();
    }

    [Fact]
    public void An_old_order_that_arrives_does_not_answer_the_purchase_of_another_product()
    {
        Start(level: 2);
        OutsideWorld.Fail(Fault.Outage, "CreditOrder", 2);
        var first = Store.PurchaseItem(Pack);
        AnswerSheet();
        Assert.False(StepUntil(first));

        var second = Store.PurchaseItem("qv_coins_pack_6");
        Step((int)LocalAppStore.SecondsBetweenAttempts * 60 + 60);
        Assert.Equal((3900, false), (Player.Currency.Coins, second.IsCompleted));
        Assert.False(StepUntil(Store.PurchaseItem(Pack)));
        AnswerSheet(buys: false);
        Assert.False(StepUntil(second));
        Assert.Contains(TakeErrors(), error => error.Contains("already processing another action"));
    }

    [Fact]
    public void Coins_that_are_delivered_while_an_older_answer_is_on_its_way_stay()
    {
        Start(level: 2);
        OutsideWorld.Fail(Fault.Outage, "CreditOrder", 2);
        var buying = Store.PurchaseItem(Pack);
        AnswerSheet();
        Assert.False(StepUntil(buying));
        Step((int)LocalAppStore.SecondsBetweenAttempts * 60 - 120);
        OutsideWorld.Fail(Fault.Late, on: BuyLives.FunctionName);
        StepUntil(Player.SaveProgress(BuyLives.FunctionName, new BuyLives.Request { cost = 500 }));
        Step(60);
        Assert.Equal(3400, Player.Currency.Coins);
        TakeErrors();
    }

    [Fact]
    public void A_player_buys_the_welcome_gift_sees_it_arrive_and_is_not_offered_it_again()
    {
        Start(level: 2);
        StepUntilIdle();
        Assert.True(PNL_NavigationBar.SPOneShowNotificationConditionsMet);
        Assert.Equal("starter_pack_1_new bundle_1 coins_pack_1 coins_pack_2 coins_pack_3", OpenStore());
        Assert.False(PNL_NavigationBar.SPOneShowNotificationConditionsMet);

        Touch(UIPanelIds.Store, "Buy");
        AnswerSheet();
        StepUntilOpen(UIPanelIds.PurchaseComplete);
        Assert.Equal((3500, 1500), (Player.Currency.Coins, PNL_Currency.GetCurrencyAmountShown("CN")));
        Touch(UIPanelIds.PurchaseComplete, "Continue");
        Step(600);
        Assert.Equal((3500, true), (PNL_Currency.GetCurrencyAmountShown("CN"), Player.CoreData.QVLives.HasInfiniteLives));

        Store.DEBUG_SetOverrideStoreSegmentation((int)StoreSegmentNames.NewPlayers);
        Assert.StartsWith("bundle_1", OpenStore());
        Assert.False(StepUntil(Store.PurchaseItem("qv_starter_pack_1_new")));
        Assert.Contains("already been purchased", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_gift_that_is_paid_and_on_its_way_cannot_be_bought_again()
    {
        const string Gift = "qv_starter_pack_1_new";
        Start(level: 2);
        OutsideWorld.Fail(Fault.Outage, "CreditOrder", 2);
        var first = Store.PurchaseItem(Gift);
        AnswerSheet();
        Assert.False(StepUntil(first));
        Assert.False(StepUntil(Store.PurchaseItem(Gift)));
        Assert.Contains(TakeErrors(), error => error.Contains("already been purchased"));
        Step((int)LocalAppStore.SecondsBetweenAttempts * 60 + 60);
        Assert.Equal((3500, 99), (Player.Currency.Coins, Stored(player => player.Core.TotalRMSpend)));
    }

    [Fact]
    public void Who_spends_much_sees_dear_bundles_first_and_only_as_many_as_fit()
    {
        Title.Catalogue.Single(item => item.ItemId == "qv_bundle_2").CustomData = """{ "disabled": true }""";
        Start(level: 2);
        StepUntilIdle();
        Player.CoreData.LastFivePurchasePrices = [0, 0, 0, 1000, 3000];
        Player.CoreData.PlayerStoreSegment = (int)StoreSegmentNames.ActiveBuyers;
        Assert.Equal("starter_pack_3 bundle_5 bundle_4", OpenStore()); // bundle_3 would come next, and doesn't fit
        Touch(UIPanelIds.Store, "ShowMore");
        Assert.StartsWith("starter_pack_3 bundle_6 bundle_5 bundle_4 bundle_3 bundle_1 coins_pack_1 coins_pack_2", Shelves());
    }

    [Fact]
    public void Time_runs_from_the_first_visit_for_offers_that_end_and_for_those_that_come_later()
    {
        Title.Catalogue.Single(item => item.ItemId == "qv_bundle_1").CustomData = """{ "duration": 3600 }""";
        Title.Catalogue.Single(item => item.ItemId == "qv_coins_pack_1").CustomData = """{ "hidden": true, "OV_": { "req": "SV>=3600", "hidden": false } }""";
        Start(level: 2);
        StepUntilIdle();
        Assert.Equal("starter_pack_1_new bundle_1 coins_pack_2 coins_pack_3", OpenStore());
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
        StepUntilIdle();
        OutsideWorld.UtcNow += TimeSpan.FromHours(1);
        Service.Get<CatalogFilterService>().OverrideCatalog();
        Assert.Equal("starter_pack_1_new coins_pack_1 coins_pack_2 coins_pack_3", OpenStore());
        var buying = Store.PurchaseItem(Pack);
        AnswerSheet();
        Assert.True(StepUntil(buying));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_blocker_says_that_it_works_only_once_the_player_has_bought(bool buys)
    {
        Start(level: 2);
        StepUntilIdle();
        OpenStore();
        var ring = UIPanel.UIPanelService.GetPanel(UIPanelIds.PurchaseBlocker).Object.FindDeep("Ring")!;
        Touch(UIPanelIds.Store, "Buy");
        StepUntilOpen(PNL_AppStoreSheet.Id);
        Assert.False(ring.ActiveSelf);
        AnswerSheet(buys);
        Assert.Equal(buys, ring.ActiveSelf);
        StepUntil(() => !IsOpen(UIPanelIds.PurchaseBlocker));
        Step(60);
        Assert.True(ring.ActiveSelf); // for whoever shows the blocker next
        if (!buys) TakeErrors();
    }

    [Fact]
    public void A_store_that_could_not_open_is_tried_again_by_each_purchase()
    {
        OutsideWorld.Fail(Fault.Outage, "Store.Initialise", 2);
        Start(level: 2);
        StepUntilIdle();
        OpenStore();
        Touch(UIPanelIds.Store, "Buy");
        StepUntilOpen(UIPanelIds.PurchaseCanceled);
        Assert.False(IsOpen(UIPanelIds.PurchaseBlocker));
        Assert.Contains(TakeErrors(), error => error.Contains("Failed to find product with ID qv_starter_pack_1_new"));

        var buying = Store.PurchaseItem("qv_starter_pack_1_new");
        AnswerSheet();
        Assert.True(StepUntil(buying));
        Assert.Equal(3500, Player.Currency.Coins);
    }

    [Fact]
    public void Coins_that_could_not_be_read_after_a_purchase_come_later()
    {
        Start(level: 2);
        StepUntilIdle();
        OutsideWorld.Fail(Fault.Refused, "GetUserInventory", 2);
        var buying = Store.PurchaseItem(Pack);
        AnswerSheet();
        Assert.True(StepUntil(buying));
        Assert.Equal(1500, Player.Currency.Coins);
        Step(25 * 60);
        Assert.Equal(3900, Player.Currency.Coins);
        TakeErrors();
    }

    /// <param name="days">Since the last purchase or, without one, since the account was made.</param>
    [Theory]
    [InlineData(StoreSegmentNames.Unset, 400, false, StoreSegmentNames.NewPlayers)]
    [InlineData(StoreSegmentNames.NewPlayers, 1, false, StoreSegmentNames.NewPlayers)]
    [InlineData(StoreSegmentNames.NewPlayers, 2, false, StoreSegmentNames.NonBuyers)]
    [InlineData(StoreSegmentNames.RegularBuyers, 29, true, StoreSegmentNames.ActiveBuyers)]
    [InlineData(StoreSegmentNames.RegularBuyers, 30, true, StoreSegmentNames.ReactivatedBuyers)]
    public void Time_moves_a_segment_one_step_and_a_purchase_on_from_there(StoreSegmentNames from, int days, bool buys, StoreSegmentNames to)
    {
        var info = StoreSegmentationInfo.Instance;
        Assert.Equal(to, info.CalculateCurrentSegment(from, days, buys));
        Assert.All(Enum.GetValues<StoreSegmentNames>(), segment => Assert.NotEmpty(info.GetPricePointDetailsForSegment(segment, 0).PacksShown));
    }

    [Fact]
    public void A_reward_that_fails_does_not_stop_the_others_and_the_product_is_not_applied()
    {
        var failing = new TestReward(works: false);
        var working = new TestReward(works: true);
        var product = new IAPProduct { Rewards = [failing, null, working] };
        product.OnProductApplied += _ => Assert.Fail("Applied");
        Assert.False(StepUntil(product.ApplyProduct().Task));
        Assert.Equal(1, working.Given);
        Assert.Contains("(Slot: 0) to the player", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_store_front_and_a_toggle_follow_what_is_bought()
    {
        Start(level: 2);
        var gift = Store.Manager.Products.GetProduct("qv_starter_pack_1_new")!;
        var root = new SceneObject("Front");
        var thanks = new SceneObject("Thanks");
        var item = new SceneObject("Item").Add<StoreFrontItem>();
        root.SetActive(false);
        root.Add<BasicVirtualStoreFront>().storeProducts = [new() { key = gift, value = item }];
        var toggle = root.Add<ToggleForProductPurchase>();
        toggle.Products = [gift];
        toggle.Targets = [thanks];
        foreach (var kept in (SceneObject[])[root, thanks, item.Object]) Scenes.Keep(kept);
        root.SetActive(true);
        Assert.Equal((true, false), (item.Object.ActiveSelf, thanks.ActiveSelf));
        item.BuyItem();
        AnswerSheet();
        Step(60);
        Assert.Equal((false, true), (item.Object.ActiveSelf, thanks.ActiveSelf));
    }

    static string OpenStore()
    {
        FSM_HubWorld.FSM.ChangeState(HubStates.Store);
        StepUntilOpen(UIPanelIds.Store);
        return Shelves();
    }

    static string Shelves() => string.Join(' ', Panels.GetPanel(UIPanelIds.Store).Object.GetAllBelow<StoreBundle>().Select(bundle => bundle.ProductId["qv_".Length..]));

    void StartWithCountedProduct()
    {
        OpenGame();
        EventManager.Listen<StoreService.StoreProductBuilder>((_, builder) => builder.AddCustomProduct(Pack, new CountedProduct(Apply)));
        StepUntilIdle();

        bool Apply()
        {
            if (failingApplications-- > 0) return false;
            applied++;
            return true;
        }
    }

    sealed class TestReward(bool works) : RewardBase
    {
        public int Given { get; private set; }

        public override bool CanApplyReward => true;

        public override bool CanRescindReward => false;

        public override AsyncResult<bool> ApplyReward()
        {
            if (works) Given++;
            return AsyncResult<bool>.CreateAlreadyCompleted(works);
        }

        public override AsyncResult<bool> RescindReward() => throw new NotSupportedException();
    }
}
