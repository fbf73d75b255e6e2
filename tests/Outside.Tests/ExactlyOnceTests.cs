using System.Text.Json.Nodes;
using Lumavale.Engine;
using Lumavale.Outside.Embedded;

namespace Lumavale.Outside;

/// <summary>Everything that grants or spends, on every kind of bad line.</summary>
public class ExactlyOnceTests : BackendTest
{
    const string Prize = "{'Rewards':[{'ItemID':'CN','Amount':50},{'ItemID':'booster_hammer','Amount':2}]}";

    /// <summary>What is sent, and the coins, stars and hammers that it brings. HAMMERS and OFFER are ids of the player's instances.</summary>
    public static TheoryData<string, string, int, int, int> Calls => new()
    {
        { "PurchaseItem", "", -1500, 0, 3 },
        { "CreditOrder", "", 3500, 0, 1 },
        { "CompleteLevel", "{'expectedLevel':1,'gainedCash':300,'gainedStars':2}", 300, 2, 0 },
        { "ContinueLevel", "{'continueCost':1200}", -1200, 0, 0 },
        { "BuyLives", "{'isInfiniteLives':true,'cost':1100}", -1100, 0, 0 },
        {
            "CompleteTask",
            "{'TaskID':12,'TaskCost':2,'TaskCoinReward':100,'IsFinalTask':true,'WeddingCompleteCoinReward':500,'WeddingCompleteBoosterReward':['Hammer','booster_hammer']}",
            600, -2, 2
        },
        { "+NewUser", "{'starExpected':9,'starCurrent':6}", 0, 3, 0 },
        { "ConsumeItems", "{'items':[{'Count':1,'InstanceID':'HAMMERS'},{'Count':-4,'InstanceID':'none'},{'Count':1,'InstanceID':'HAMMERS'}]}", 0, 0, -2 },
        { "GrantItemDirectly", "{'ItemId':'gift_coins'}", 100, 0, 0 },
        { "BoosterUnlockedClaim", "{'BoosterID':'booster_hammer','UnlockedLevel':1,'Quantity':3}", 0, 0, 3 },
        { "ClaimEndlessMode", "{}", 5000, 0, 3 },
        { "CascadeClaim", $"{{'Rewards':{Prize},'UnlockedTier':1,'PlrData':'{{}}','CascadeDataKey':'RealtimeEvent_a'}}", 50, 0, 2 },
        { "DailyRushClaim", $"{{'Rewards':{Prize},'GainedPoints':10,'PlrData':'{{}}','DailyRushDataKey':'RealtimeEvent_a'}}", 50, 0, 2 },
        { "DailyRushLeaderboardClaim", $"{{'Rewards':{Prize},'PlrData':'{{}}','DailyRushDataKey':'RealtimeEvent_a'}}", 50, 0, 2 },
        { "+EndlessOfferClaim", $"{{'RewardData':{Prize},'IAPItemInstanceID':'OFFER','PlrData':'{{}}','EndlessOfferDataKey':'RealtimeEvent_a'}}", 50, 0, 2 },
        { "+LotteryEventClaim", $"{{'RewardData':{Prize},'PlrData':'{{}}','LotteryEventDataKey':'RealtimeEvent_a'}}", 50, 0, 2 },
        { "+PartyQuestClaim", "{'rewardedCoins':900,'PlrData':'{}','PartyQuestDataKey':'RealtimeEvent_a'}", 900, 0, 0 },
        { "+RaceEventClaim", $"{{'Rewards':{Prize},'PlrData':'{{}}','RaceEventDataKey':'RealtimeEvent_a'}}", 50, 0, 2 },
        { "+VersusEventClaim", $"{{'Rewards':{Prize},'PlrData':'{{}}','VersusEventDataKey':'RealtimeEvent_a'}}", 50, 0, 2 },
        { "+VersusEventStart", "{'eventMinutes':30,'grantReward':true,'PlrData':'{}','VersusEventDataKey':'RealtimeEvent_a'}", 0, 0, 0 }, // infinite lives
        { "+SurveyClaim", $"{{'RewardData':{Prize}}}", 50, 0, 2 },
        { "SetCurrency", "{'currencyCode':'CN','newAmount':7}", -4993, 0, 0 },
        { "RevokeItems", "{'itemInstanceIds':['HAMMERS']}", 0, 0, -3 },
    };

    static (int Coins, int Stars, int Hammers, int Instances) Belongings =>
        Read(player => (player.Inventory.Balance("CN"), player.Inventory.Balance("ST"), player.Inventory.Count("booster_hammer"), player.Stored.Items.Count));

    [Theory, MemberData(nameof(Calls))]
    public void Nothing_is_paid_twice_and_nothing_is_lost(string name, string arguments, int coins, int stars, int hammers)
    {
        int? instances = null;
        foreach (string trouble in (string[])["none", "LostBefore", "LostAfter", "Late", "Doubled", "Outage", "killed"])
        {
            string sent = Prepare(arguments);
            Task<JsonNode?> Attempt() => Call(name, sent, id: trouble);

            if (Enum.TryParse(trouble, out Fault fault)) OutsideWorld.Fail(fault);
            var first = Attempt();
            if (trouble == "killed") KillBeforeTheAnswer();
            else if (trouble == "Late") Step(10);
            else Assert.Equal(trouble is "none" or "Doubled", StepUntil(first) != null);
            var answer = StepUntil(Attempt());
            if (trouble == "Late") Assert.Equal(answer?.ToJsonString(), StepUntil(first)?.ToJsonString());

            Assert.NotNull(answer);
            Assert.Equal((5000 + coins, 5 + stars, 3 + hammers, instances ??= Belongings.Instances), Belongings);
            if (name is not ("PurchaseItem" or "CreditOrder")) Assert.Equal((coins, stars), (ToldChange(answer, "CN"), ToldChange(answer, "ST")));
        }
    }

    [Fact]
    public void A_done_id_gets_its_first_answer_whatever_it_asks_now_and_is_no_other_players()
    {
        string first = Run("ContinueLevel", "{'continueCost':100}", "same").ToJsonString();
        Assert.Equal(first, Run("ContinueLevel", "{'continueCost':900}", "same").ToJsonString());
        Assert.Equal(1400, Belongings.Coins);

        LogIn("another device");
        Assert.Equal(-900, ToldChange(Run("ContinueLevel", "{'continueCost':900}", "same"), "CN"));
    }

    [Fact]
    public void A_save_from_before_a_lost_answer_takes_nothing_back_but_another_venue_drops_its_tasks()
    {
        static JsonNode? Save(string core)
        {
            Ok(Client.SetObjects(new Dictionary<string, string> { ["CoreData"] = Json(core).ToJsonString(), ["SecondaryCoreData"] = "{}" }));
            return Ok(Client.GetObjects()).Objects["CoreData"].DataObject;
        }

        Run("CompleteLevel", "{'expectedLevel':1}");
        Run("CompleteTask", "{'TaskID':1,'WeddingName':'roses'}");
        Run("StartEndlessMode");
        Run("ContinueLevel", "{'levelIndex':1}");
        AssertHolds("{'Match3Level':2,'WinStreak':1,'ComplLevels':1,'AvgLevels':1,'CompletedTasks':[1],'WN':'roses','eRound':1,'PlayTime':9}", Save("{'A':1,'PlayTime':9}"));
        Assert.Equal(1, Read(player => player.Secondary.FirstContinueLevel));
        Run("CompleteLevel", "{'expectedLevel':1,'isEndlessLevel':true,'previousStreak':1}");
        AssertHolds("{'eRound':2,'WinStreak':2,'A':0,'Lives':{'rechargeTimeStamps':[],'extraLives':0}}",
            Save("{'Match3Level':2,'ComplLevels':1,'eRound':1,'A':1,'Lives':{'rechargeTimeStamps':[9999999999],'extraLives':0}}"));
        Run("StartNextWedding", "{'FinalTaskID':1}");
        AssertHolds("{'WeddingId':1,'CompletedTasks':[],'WN':''}", Save("{'CompletedTasks':[1],'WN':'roses'}"));
        Run("CompleteTask", "{'TaskID':1,'WeddingID':1,'WeddingName':'beach'}");
        AssertHolds("{'CompletedTasks':[],'WN':'barn'}", Save("{'WeddingId':1,'WN':'barn'}"));
    }

    /// <summary>A developer with something of everything, who has won last week's board.</summary>
    string Prepare(string arguments)
    {
        Run("ClearSaveData");
        var title = Backend.Title;
        return Read(player =>
        {
            player.Inventory.SetBalance("CN", 5000);
            player.Inventory.SetBalance("ST", 5);
            player.SetStatistic("isDev", 1);
            player.Core.EndlessVersion = EndlessBoard.VersionAt(OutsideWorld.UtcNow) - 1;
            player.SetStatistic("EndlessScore", 999, player.Core.EndlessVersion);
            return arguments
                .Replace("HAMMERS", player.Inventory.Keep(title.Item("booster_hammer"), 3).ItemInstanceId)
                .Replace("OFFER", player.Inventory.Keep(title.Item("endless_offer_1")).ItemInstanceId);
        });
    }

    /// <summary>None when the call failed.</summary>
    async Task<JsonNode?> Call(string name, string arguments, string id) => name switch
    {
        "PurchaseItem" => (await Client.PurchaseItem("Hammer3", "CN", 1500, id)).Result?.Items[1].RemainingUses,
        "CreditOrder" => (await Backend.CreditOrder(Client.Context!.PlayFabId, id, "qv_bundle_1")).Result == null ? null : "credited",
        _ => (await Send(name, arguments, id)).Result?.FunctionResult,
    };

    /// <summary>The next start finds the files as they were while the database was open, and no answer has come.</summary>
    static void KillBeforeTheAnswer()
    {
        _ = Stored; // waits in the queue behind the call
        var files = Directory.GetFiles(DataFolder.Path, "backend.db*").ToDictionary(file => file, File.ReadAllBytes);
        Restart(() =>
        {
            foreach (var (file, content) in files) File.WriteAllBytes(file, content);
        });
        LogIn();
    }

    static int ToldChange(JsonNode result, string currency) =>
        (result["CommonResponseData"]?["InventoryChanges"]?["virtualCurrencyChanges"]?.AsArray() ?? [])
        .Where(change => (string?)change!["VirtualCurrency"] == currency).Sum(change => (int)change!["BalanceChange"]!);
}
