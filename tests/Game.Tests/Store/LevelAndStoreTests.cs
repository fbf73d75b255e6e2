using Lumavale.LevelFlow;
using Lumavale.Outside;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.Store;

public class LevelAndStoreTests : LevelFlowTest
{
    const string OfEveryEvent = """
        customUserID gaid idfa idfv playfabID deviceName qonversionID firebaseInstanceID systemMemory totalReservedMemory currentMemoryUsage adjustID platform
        languageGame isDeveloper match3LevelIndex lives coins stars BatteryTrack MemoryTrack FrameTrack userCountry splitTestName clientVersion appBundleID
        """;
    const string OfALevel = """
        match3LevelDifficulty match3LevelType turnsTaken turnsRemaining turnsExtra continuesUsed attempts lossStreak lossAversionStreak match3levelGoals
        boostersOwned boostersUsed powerupsOwned powerupsUsed powerupsCreated tilesCollected dynamicDifficulty levelCascadePoints totalCascadePoints
        currentCascadeGoal adsAvailable adsRemaining currentScene currentTaskID currentSceneSequence eventSummary eventTuning eventTimers eventWallet eventItems
        """;
    const string OfAnIgeEvent = """
        additionalMoves currentSceneSequence adsAvailable adsRemaining currentScene currentTaskID match3EndlessIndex match3EndlessRealLevelIndex
        match3EndlessDifficulty match3IsEndless match3LevelTrack trophies match3LevelVersion totalCascadePoints currentCascadeTimer endlessOfferSequence eventWallet
        """;

    [Fact]
    public void A_level_that_is_saved_by_a_purchase_is_reported_in_order()
    {
        Start(level: 3);
        EnterLevel();
        Lose();
        StepUntilOpen(Match3PanelIDs.OutOfMovesPanel);
        Step(240);
        Touch(Match3PanelIDs.OutOfMovesPanel, "Buy");
        StoreGameTest.AnswerSheet();
        StepUntilOpen(UIPanelIds.PurchaseComplete);
        Touch(UIPanelIds.PurchaseComplete, "Continue");
        StepUntilPlayable();
        Assert.Equal((2, 4000), (Board.TurnsRemaining, Player.Currency.Coins));
        Win();
        Step(5);

        var recorded = AnalyticsTests.Recorded().Where(line => line.Name is "match3Event" or "igeEvent" or "transaction").Take(8).ToList();
        Assert.Equal(
            [
                "match3Event START INPROGRESS NewPlayers 8",
                "match3Event COMPLETE LOST NewPlayers 8",
                "igeEvent qv_offer_1 NewBuyers short 8",
                "transaction qv_offer_1 store_extramoves Source PURCHASE",
                "igeEvent match3LevelContinueIAP NewBuyers short 8",
                "transaction match3LevelContinueIAP match3LevelContinue Source PURCHASE",
                "match3Event CONTINUE INPROGRESS NewBuyers 8",
                "match3Event COMPLETE WON NewBuyers 8",
            ],
            recorded.Select(line => string.Join(' ', [line.Name, .. Telling.Select(name => line.Parameters![name]).OfType<object>()])));
        var igeEvent = recorded[2].Parameters!;
        var transaction = recorded[3].Parameters!;
        Assert.Equal($"{igeEvent["transactionID"]}", $"{transaction["TransactionId"]}");
        Assert.Equal($"{recorded[0].Parameters!["match3LevelAttemptID"]}", $"{igeEvent["match3LevelAttemptID"]}");
        Assert.Empty(Names(OfEveryEvent, OfALevel).Except(recorded[^1].Parameters!.AsObject().Select(entry => entry.Key)));
        Assert.Empty(Names(OfEveryEvent, OfAnIgeEvent).Except(igeEvent.AsObject().Select(entry => entry.Key)));
        Assert.Matches("\"USD\".*199", transaction["ProductsSpent"]!.ToJsonString());
        Assert.Matches("\"CN\".*2500.*qv_offer_1.*powerup_rocket", transaction["ProductsReceived"]!.ToJsonString());
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_pack_that_arrives_late_brings_its_moves_all_the_same(bool playsMeanwhile, bool restarts)
    {
        Start(level: 3, coins: 5000);
        EnterLevel();
        Lose();
        StepUntilOpen(Match3PanelIDs.OutOfMovesPanel);
        Step(240);
        OutsideWorld.Fail(Fault.Outage, "CreditOrder", 2);
        Touch(Match3PanelIDs.OutOfMovesPanel, "Buy");
        StoreGameTest.AnswerSheet();
        StepUntilOpen(UIPanelIds.PurchaseCanceled);
        Touch(UIPanelIds.PurchaseCanceled, "Ok");
        if (playsMeanwhile)
        {
            Step(60);
            Touch(Match3PanelIDs.OutOfMovesPanel, "Continue");
            StepUntilPlayable();
            Step((int)Outside.AppStore.LocalAppStore.SecondsBetweenAttempts * 60);
            Assert.Equal(5, Board.TurnsRemaining);
            Lose();
        }
        if (restarts)
        {
            Restart();
            EnterLevel();
            Lose();
        }
        StepUntilPlayable();
        Assert.Equal(2, Board.TurnsRemaining);
        TakeErrors();
    }

    [Fact]
    public void A_clip_gives_a_life()
    {
        Start(level: 100);
        StepUntilIdle();
        var lives = Match3.Match3Api.PlayerData.Lives;
        lives.ConsumeLife();
        StepUntil(Player.SaveCoreDataAsync("Test"));
        var popup = PNL_Currency.GetCurrentLivesPanel();
        Panels.Show(popup);
        StepUntilOpen(popup);
        Touch(popup, "Advert");
        StoreGameTest.WatchClip();
        Step(120);
        Assert.Equal(7, Service.Get<AdService>().AdsRemaining);
        Restart();
        Assert.Equal(5, Match3.Match3Api.PlayerData.Lives.LifeCount);
    }

    static string[] Names(params string[] lists) => string.Join(' ', lists).Split([' ', '\n']);

    static string[] Telling =>
        ["match3LevelStatus", "match3LevelResult", "productID", "ProductId", "StoreId", "StoreSourceId", "TransactionType", "storeSegment", "storeVersion", "adsLimit"];
}
