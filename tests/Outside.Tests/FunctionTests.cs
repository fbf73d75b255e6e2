using System.Text.Json.Nodes;

namespace Lumavale.Outside;

/// <summary>What the functions do to a player, and how they tell the game.</summary>
public class FunctionTests : BackendTest
{
    static long Now => new DateTimeOffset(OutsideWorld.UtcNow).ToUnixTimeSeconds();

    [Fact]
    public void A_win_moves_on_gives_the_life_back_and_ends_the_easing()
    {
        Ok(Client.SetObjects(new Dictionary<string, string>
        {
            ["CoreData"] = $$"""{ "Match3Level": 32, "A": 3, "CompletedFTUEs": "101", "Later": 1, "Lives": { "rechargeTimeStamps": [{{Now + 60}}, {{Now + 960}}] } }""",
            ["SecondaryCoreData"] = """{ "LML": true, "DB": 1, "DM": true, "D": 2 }""",
        }));
        var told = Updates("CompleteLevel", "{'expectedLevel':32,'streakUnlockLevel':32,'previousStreak':2,'previousTotalStreak':9,'difficultySetDelta':3}");
        AssertHolds("{'Match3Level':33,'A':0,'WinStreak':3,'TWS':10,'CompletedFTUEs':'101','Later':1,'eStat':-1}", told["CoreData"]);
        AssertHolds($"{{'rechargeTimeStamps':[{Now + 60}]}}", told["CoreData"]!["Lives"]);
        AssertHolds("{'LML':false,'DB':0,'DM':false,'D':3}", told["SecondaryCoreData"]);
        Assert.True(JsonNode.DeepEquals(told["CoreData"], Ok(Client.GetObjects()).Objects["CoreData"].DataObject));
    }

    [Fact]
    public void The_first_wins_make_no_streak_bring_the_power_ups_once_and_are_averaged_by_day()
    {
        for (int level = 1; level <= 3; level++) Run("CompleteLevel", $"{{'expectedLevel':{level},'streakUnlockLevel':32}}");
        Assert.Empty(Ok(Client.GetUserInventory()).Inventory);
        OutsideWorld.UtcNow += TimeSpan.FromHours(20);
        AssertHolds("{'WinStreak':0,'AvgLevels':2}", Updates("CompleteLevel", "{'expectedLevel':4,'streakUnlockLevel':32,'previousStreak':3}")["CoreData"]);

        // The last win has already brought all three kinds.
        Run("BoosterUnlockedClaim", "{'BoosterID':'powerup_rocket','UnlockedLevel':5,'Quantity':3}");
        Assert.Equal(["powerup_rocket 3", "powerup_bomb 3", "powerup_discoball 3"],
            Ok(Client.GetUserInventory()).Inventory.Select(item => $"{item.ItemId} {item.RemainingUses}"));
    }

    [Fact]
    public void Bought_lives_beyond_those_that_are_away_are_extra()
    {
        Edit(player => player.Core.LifeStamps = [Now - 5, Now + 60, Now + 960]);
        AssertHolds("{'rechargeTimeStamps':[],'extraLives':3}", Updates("BuyLives", "{'rechargeAmount':5,'cost':900}")["CoreData"]!["Lives"]);
    }

    [Fact]
    public void A_stack_is_one_instance_told_by_its_total_as_grant_use_and_removal()
    {
        AssertHolds("{'boostersUnlocked':[false,false,false,true]}", Updates("BoosterUnlockedClaim", "{'BoosterID':'booster_arrow','Quantity':3}")["CoreData"]);
        Assert.Null(Updates("BoosterUnlockedClaim", "{'BoosterID':'booster_arrow','Quantity':3}")["InventoryChanges"]);
        var grant = Updates("GrantItemDirectly", "{'ItemId':'booster_arrow'}")["InventoryChanges"]!["itemChanges"]!.AsArray().Single()!;
        AssertHolds("{'ItemId':'booster_arrow','ItemClass':'booster','RemainingUses':4,'UnitPrice':0}", grant);

        string Use(int count) => $"{{'items':[{{'Count':{count},'InstanceID':'{grant["ItemInstanceId"]}'}}]}}";
        // The empty id tells a use from a grant.
        AssertHolds("{'ItemId':'','RemainingUses':3}", Updates("ConsumeItems", Use(1))["InventoryChanges"]!["itemChanges"]![0]);
        Assert.NotNull(Ok(Send("ConsumeItems", Use(4))).Error);
        AssertHolds($"{{'removedItems':['{grant["ItemInstanceId"]}'],'itemChanges':null}}", Updates("ConsumeItems", Use(3))["InventoryChanges"]);
    }

    [Fact]
    public void Times_of_one_group_add_up_and_then_are_gone()
    {
        var start = OutsideWorld.UtcNow;
        Run("+SurveyClaim", "{'RewardData':{'Rewards':[{'ItemID':'infinite_lives_15_min','Amount':2},{'ItemID':'infinite_bomb_15_min','Amount':1}]}}");
        var told = Updates("+VersusEventStart", "{'eventMinutes':20,'grantReward':true,'PlrData':'{}','VersusEventDataKey':'RealtimeEvent_a'}");
        Assert.Equal(start.AddMinutes(50), (DateTime)told["InventoryChanges"]!["itemChanges"]!.AsArray().Single()!["Expiration"]!);

        OutsideWorld.UtcNow = start.AddMinutes(49);
        Assert.Equal([start.AddMinutes(50), start.AddMinutes(50)], Ok(Client.GetUserInventory()).Inventory.Select(item => item.Expiration));
        OutsideWorld.UtcNow = start.AddMinutes(50);
        Assert.Empty(LogIn().InfoResultPayload!.UserInventory);
    }

    [Fact]
    public void A_purchase_lists_what_was_bought_with_its_price_and_then_its_contents()
    {
        var items = Ok(Client.PurchaseItem("Glove3", "CN", 1200, "a")).Items;
        Assert.Equal(["Glove3 1 1200CN", "booster_glove 3 0"], items.Select(item => $"{item.ItemId} {item.RemainingUses} {item.UnitPrice}{item.UnitCurrency}"));
    }

    [Fact]
    public void An_order_leaves_its_bundle_and_its_price_which_no_save_takes_back()
    {
        Ok(Backend.CreditOrder(Client.Context!.PlayFabId, "order", "qv_bundle_4"));
        Ok(Client.SetObjects(new Dictionary<string, string> { ["CoreData"] = """{ "TotalRMSpend": 0, "Match3Level": 7 }""" }));
        AssertHolds("{'TotalRMSpend':2999,'Match3Level':7}", Ok(Client.GetObjects()).Objects["CoreData"].DataObject);
        Assert.Equal((33500, 1, 6, 1), Read(player => (
            player.Inventory.Balance("CN"), player.Inventory.Count("qv_bundle_4"), player.Inventory.Count("booster_glove"), player.Inventory.Count("infinite_disco_4_hour"))));
        Assert.NotNull(ErrorOf(Backend.CreditOrder(Client.Context!.PlayFabId, "other order", "EM_Bundle_0"))); // a prize, which has no price
    }

    [Fact]
    public void A_wedding_ends_once_after_its_last_task()
    {
        const string Next = "{'FinalTaskID':12,'CurrentWeddingID':0}";
        AssertHolds("{'WeddingId':0}", Updates("StartNextWedding", Next)["CoreData"]);
        AssertHolds("{'CompletedTasks':[12],'WN':'roses'}", Updates("CompleteTask", "{'TaskID':12,'WeddingName':'roses'}")["CoreData"]);
        Assert.NotNull(Ok(Send("CompleteTask", "{'TaskID':12,'TaskCoinReward':100}")).Error);
        Run("StartNextWedding", Next);
        AssertHolds("{'WeddingId':1,'CompletedTasks':[],'WN':''}", Updates("StartNextWedding", Next)["CoreData"]);
    }

    [Fact]
    public void A_statistic_is_told_as_its_difference()
    {
        Run("UpdatePlayerProfile", "{'AvatarName':'Zoé','AvatarCombinedData':773}");
        AssertHolds("{'StatisticUpdates':{'AvatarCombinedData':-254}}", Updates("UpdatePlayerProfile", "{'AvatarName':'Zoé','AvatarCombinedData':519}"));
        Assert.Equal("Zoé", LogIn().InfoResultPayload!.AccountInfo!.TitleInfo!.DisplayName);
    }

    [Theory]
    [InlineData("+EndlessOfferClaim", "'ClaimStage':0,'RewardData':PRIZE,'EndlessOfferDataKey'", "{'EndlessOfferEventData':{'CurrentStage':1}}")]
    [InlineData("+PartyQuestClaim", "'rewardedCoins':10,'PartyQuestDataKey'", "{'PartyQuestEventData':{'ClaimedReward':true}}")]
    public void A_step_is_paid_once_in_each_run_of_its_event(string name, string arguments, string told)
    {
        string Claim(int run) =>
            $"{{{arguments.Replace("PRIZE", "{'Rewards':[{'ItemID':'CN','Amount':10}]}")}:'RealtimeEvent_a','PlrData':|{{'StartedEvents':{run},'Points':5}}|}}";
        Run(name, Claim(1));
        // The same claim comes again with another request id, as after a restart.
        AssertHolds(told, Updates(name, Claim(1)));
        Run(name, Claim(2));

        Assert.Equal(1520, Read(player => player.Inventory.Balance("CN")));
        var stored = JsonNode.Parse(LogIn().InfoResultPayload!.UserData["RealtimeEvent_a"].Value);
        AssertHolds("{'Points':5}", stored);
        AssertHolds(Json(told).Single().Value!.ToJsonString(), stored);
    }

    [Fact]
    public void The_daily_rush_joins_a_board_adds_to_both_and_closes_one()
    {
        const string Record = "'DailyRushDataKey':'RealtimeEvent_a','PlrData':|{'CurrentMonthlyActiveLeaderboardVersion':4,'CurrentMonthlyLeaderboardPoints':70}|";
        Edit(player => player.Core.LevelsPerDay = 6.5f);
        // The game always sends IgnoreLeaderboard, which the backend doesn't read.
        AssertHolds(
            "{'CoreData':null,'DailyRushEventData':{'ClaimedTiers':2,'CurrentActiveLeaderboardVersion':17,'LeaderboardAverageLevels':6.5,"
            + "'CurrentLeaderboardPoints':10,'CurrentMonthlyLeaderboardPoints':80}}",
            Updates("DailyRushClaim", $"{{{Record},'UnlockedTier':2,'GainedPoints':10,'IgnoreLeaderboard':true,"
                + "'ActiveLeaderboardVersion':17,'ActiveMonthlyLeaderboardVersion':5}"));
        AssertHolds(
            "{'DailyRushEventData':{'PreviousMonthlyLeaderboardVersion':4,'CurrentMonthlyActiveLeaderboardVersion':-1,'CurrentMonthlyLeaderboardPoints':0}}",
            Updates("DailyRushLeaderboardClaim", $"{{{Record},'MonthlyLeaderboard':true}}"));
    }

    [Fact]
    public void In_development_everybody_may_set_their_progress_and_stay_a_developer()
    {
        Backend.Title.Data["1_QVConfig"] = """{ "development": true }""";
        Assert.Null(Ok(Client.ExecuteCloudScript("FlagUserAsDev", null, false)).Error);
        Backend.Title.Data["1_QVConfig"] = "{}";

        AssertHolds("{'Match3Level':90,'eRound':-1}", Updates("SaveCoreData", "{'coreDataJSON':|{'Match3Level':90}|}")["CoreData"]);
        Run("SetCurrentWedding", "{'WeddingID':4}");
        Run("SetCurrentTask", "{'TaskNumber':2}");
        AssertHolds("{'WeddingId':4,'CompletedTasks':[1,2],'boostersUnlocked':[true,true,true,true]}", Updates("UnlockAllBoosters")["CoreData"]);
        Assert.Empty(Updates("SetStatistic", "{'statisticKey':'DailyRushWeekly','value':8}"));
        Assert.Equal(8, Read(player => player.Statistic("DailyRushWeekly")));
    }
}
