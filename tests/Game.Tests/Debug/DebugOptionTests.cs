using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Lumavale.Backend;
using Lumavale.Events;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Outside.Consent;
using Lumavale.Screens.Hub;
using Lumavale.Screens.Level;
using Lumavale.Services;
using Lumavale.Tutorial;

namespace Lumavale.Debugging;

/// <summary>Every option, used at the console of a running game; its effect is looked for in the game or the backend, once the console is closed.</summary>
public class DebugOptionTests : DebugConsoleTest
{
    static readonly DateTime Monday = new(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc), Friday = Monday.AddDays(4);

    readonly HashSet<string> used = [];

    public static TheoryData<string> Categories => [.. typeof(DebugOptions).GetMembers()
        .SelectMany(member => member.GetCustomAttributes(false).OfType<ListedAttribute>()).Select(listing => listing.Category).Distinct()];

    static DateTime Now => ServerService.Server.ServerTimeUTCNow;

    static string Report => Console.Report.Text;

    [Theory, MemberData(nameof(Categories))]
    public void Every_option_does_what_it_says(string category)
    {
        OutsideWorld.UtcNow = Monday;
        Action table = category switch
        {
            "AB-Tests" => ABTests,
            "Account" => Account,
            "ADs" => Adverts,
            "Autoplay" => Autoplay,
            "Cascade" => Cascade,
            "Consent" => Consent,
            "Currency" => Currency,
            "DailyRush" => DailyRush,
            "DLD" => Difficulty,
            "Endless Mode" => EndlessMode,
            "EndlessOffer" => Offer,
            "LotteryEvent" => Lottery,
            "Match3" => Levels,
            "Misc" => Misc,
            "Notifications" => Notifications,
            "PartyQuest" => Party,
            "PlayFab" => PlayFab,
            "Race Event" => Race,
            "Store Segments" => Segments,
            "Survey" => Survey,
            "Tasks" => Tasks,
            "Time" => Clock,
            "Versus Event" => Duel,
            "z) Editor Only" => EditorOnly,
            _ => throw new InvalidOperationException("This category has no table"),
        };
        table();
        Assert.Empty(DebugOption.AllOf(DebugOptions.Current).Where(option => option.Listing.Category == category).Select(option => option.Name).Except(used));
    }

    void Currency()
    {
        StartAsDeveloper();
        Enter("Stars", "12", () => Player.Currency.Stars == 12 && PNL_Currency.GetCurrencyAmountShown("ST") == 12);
        Enter("Coins", "-5", () => Player.Currency.Coins == 0);
    }

    void Levels()
    {
        StartAsDeveloper(prepare: player =>
        {
            foreach (string item in (string[])["infinite_lives_60_min", "booster_hammer"]) player.Inventory.Give(item, 1);
        });
        Press("RemovePowerupsAndBoosters", () => Match3.Match3Api.GetBoosterCount("Hammer") == 0 && Player.CoreData.QVLives.HasInfiniteLives);
        Press("RemoveInfiniteLives", () => !Player.CoreData.QVLives.HasInfiniteLives);
        Press("ConsumeLives", () => Player.CoreData.QVLives.LifeCount == 0 && Stored(player => player.Core.LifeStamps.Count) == 5);
        Press("ResetLives", () => Stored(player => player.Core.LifeStamps.Count) == 0);
        Press("UnlockAllBoosters", () => Match3.IsBoosterUnlocked("Glove"));
        Press("ResetMatch3", () => Stored(player => player.Core.Level) == 1);
        Enter("CurrentMatch3Level", "42", () => Stored(player => player.Core.Level) == 42);
        Press("WinStreakRewardsEnabled", () => Service.Get<Match3BoosterService>().DisableWinStreakRewards);
        Use("TestRemoteLevels");
        Then("TestRemoteLevels", () => Report.StartsWith("Remote level test complete 1/1"));
        Choose("ReplayLevelStart", "39");
        Choose("ReplayLevelEnd", "42");

        Enter("Match3TestLevel", "999", () => DebugOptions.Current.Match3TestLevel == Match3.TestLevelTrack.LevelCount);
        Choose("Match3TestLevel", "1");
        string sample = Match3.TestLevelTrack.LevelCacheList[0].LevelAssetName;
        Reads("MatchTestLevelName", sample);
        EnterLevel();
        Assert.Equal(sample, Board.Level.Name);
        Move();
        Reads("CurrentMatch3LevelAttempts", "1");
        Press("ResetMatch3LevelAttempts", () => Player.CoreData.Match3LevelAttempts == 0);
        Enter("Match3Moves", "3", () => PNL_Match3.Instance.TurnsRemaining.Text == "3");
        Press("WinLevel", () => Stored(player => player.Core.Level) == 39); // 42 was the last level to replay
        ClaimReward();
        Choose("Match3TestLevel", "0");
        EnterLevel();
        Assert.NotEqual(sample, Board.Level.Name);
        Press("LoseLevel", () => FSM_Match3.FSM.IsInState(Match3States.OutOfMoves));
    }

    void EndlessMode()
    {
        StartAsDeveloper(level: 1000);
        var endless = Service.Get<EndlessModeService>();
        var levels = Service.Get<GameSpecificMatch3LevelService>();
        Reads("NextLevelChainLevelID", "N/A");
        StepUntil(endless.StartEndlessMode());
        endless.ToggleEndlessMode(); // joining alone doesn't switch it on
        Enter("CurrentEndlessRound", "4", () => Stored(player => player.Core.EndlessRound) == 4);
        Enter("CurrentEndlessScore", "77", () => Stored(player => player.Statistic(StatisticKeys.EndlessScore)) == 77);
        int seed = ((IEndlessModeService)endless).LevelChainSeed;
        Enter("OverrideLevelChainVersion", "5000", () => ((IEndlessModeService)endless).LevelChainSeed != seed);
        Reads("NextLevelChainLevelID", "Level: " + levels.GetLevelCache(4)!.LevelAssetName);
        Reads("NextLevelChainDifficulty", $"{(int)EndlessModeLevelChainDifficulties.hard}");
        Reads("EndlessModeVersion", $"{Stored(player => player.Core.EndlessVersion)}");
        Press("EndEvent", () => endless.CanClaim);
        Press("TriggerContentUpdate", () => ServerService.ServerConfig.endlessModeRequireUpdate);
    }

    void Tasks()
    {
        StartAsDeveloper();
        var tasks = Service.Get<TaskService>();
        Enter("CompletedWeddings", "1", () => Stored(player => player.Core.WeddingId) == 1 && ShowsVenue(1));
        Enter("CompletedTasks", "3", () => Stored(player => player.Core.CompletedTasks.Count) == 3);
        Press("ResetTaskProgress", () => Stored(player => (player.Core.WeddingId, player.Core.CompletedTasks.Count)) == (0, 0) && ShowsVenue(0));

        bool ShowsVenue(int index) => Service.Get<EnvironmentService>().CurrentEnvironmentId == tasks.Settings.Environments[index].EnvironmentID;
    }

    void Account()
    {
        StartAsDeveloper();
        Enter("AverageLevelsCompletedPerDay", "7.5", () => Stored(player => player.Core.LevelsPerDay) == 7.5f);
        Press("CopyPlayFabID", () => Clipboard.Text == Player.UserData.UserMasterId);
        Press("ResetFTUE", () => Stored(player => player.Core.CompletedFTUEs) == "");
        Press("SkipFTUE", () => Stored(player => player.Core.CompletedFTUEs) != "" && Enum.GetValues<FTUESectionId>().All(FTUEService.Instance.HasCompletedFTUE));
        var login = ServerService.Server.Authentication.LoginResultInfo;
        Press("ExpireLoginToken", () => !ReferenceEquals(ServerService.Server.Authentication.LoginResultInfo, login));
        var delete = Use("DeleteAccount");
        Step(60);
        Assert.False(App.WantsToQuit);
        Touch(delete.Run.Object);
        Then("DeleteAccount", () => App.WantsToQuit && Stored(player => player.Core.Level) == 1);
    }

    void Difficulty()
    {
        StartAsDeveloper();
        var service = Service.Get<DynamicDifficultyService>();
        var settings = service.globalSettings;
        Enter("WinStreakOverride", "4", () => service.WinStreakOverride == 4);
        Enter("LoseStreakOverride", "2", () => service.LoseStreakOverride == 2);
        Choose("HardSpawnerStepSelection", "99");
        Enter("HardSetSpawnerBlockChance", ".125", () => settings.DifficultyIncreaseSteps[^1].DifficultyIncreaseSpawnerChance == .125f);
        Enter("DLDEasementSpawnRateDecrease", ".5", () => settings.EasySpawnRateIncrease == .5f);
        Enter("DefaultSpawnerBlockChance", ".75", () => service.levelChanceProfiles[0].SpawnChance == .75f);
        Enter("SpawnerBlockTime", "2", () => settings.DifficultyIncreaseSpawnerTime == 2);
        Enter("DifficultyOverride", "7", () => service.FinalModifier == 1);
        Reads("Difficulty", "Hard");
        EnterLevel();
        Press("OpenDynamicDifficultyDebugPanel", () => IsOpen(UIPanelIds.DynamicDifficultyDebug));
        Press("OpenDynamicDifficultyDebugPanel", () => !IsOpen(UIPanelIds.DynamicDifficultyDebug));
        Press("DLDEnabled", () => !settings.DLDSystemEnabled);
    }

    void Autoplay()
    {
        StartAsDeveloper(level: 3);
        var service = Service.Get<AutoplayService>();
        Press("UseFastAI", () => service.UseFastAI);
        Press("PlayTasks", () => service.AutoplayMode == AutoplayModes.Tasks);
        Press("LoopForever", () => service.LoopForever);
        Choose("StartLevel", "2");
        Enter("EndLevelLevel", "4", () => service.EndLevel == 4);
        Press("StartAutoplay", () => Player is { CurrentMatch3Level: 2, TasksCompleteCount: > 0 } && Match3.TurnsTaken > 0);
        Press("StopAutoplay", () => Board.BoardState.AtRest);
        int turns = Match3.TurnsTaken;
        Step(240);
        Assert.Equal(turns, Match3.TurnsTaken);
        Press("Match3StressTester", () => PNL_Match3.Instance.StressTestObj!.IsActive);
        Touch(Match3PanelIDs.MainPanel, "Plays");
        StepUntil(() => Match3.TurnsTaken > turns, 600);
    }

    void Clock()
    {
        StartAsDeveloper();
        Enter("TimeOffsetHours", "-1.5", () => Now - ServerService.Server.ServerTimeUTCNowNoDebug is { TotalMinutes: > -91 and < -89 });
        Reads("TimeOffsetMinutes", "30"); // -1.5 hours are -2 hours and 30 minutes
        Enter("TimeOffsetMinutes", "15", () => PlayFabServerAdapter.FakeTimeHours == -1.75f);
        Reads("FakeTime", "01/05/2026 08:1.");
        Enter("TimeScale", "9", () => Time.Scale == 5);
    }

    void Misc()
    {
        StartAsDeveloper();
        var mascot = Service.Get<MascotService>().MascotObject;
        Press("UseStagingRemotePatching", () => Preferences.GetInt("UseStagingData") == 1);
        Press("ShowMascot", () => mascot.IsActive && mascot.GetAbove<PNL_HubWorld>() != null);
        Press("HideMascot", () => !mascot.IsActive);
        Press("HideEnvironment", () => Scenes.First<EnvironmentScene>() == null);
    }

    void PlayFab()
    {
        StartAsDeveloper();
        Reads("UpdateRequired", "No");
        ServerService.ServerConfig.isVersionLocked = true;
        Reads("UpdateRequired", "Yes");
    }

    void EditorOnly()
    {
        StartAsDeveloper();
        foreach (string expected in (string[])["0", "1", "0"]) Press("ToggleFMODEnabled", () => Preferences.GetString("fmodEnabled") == expected);
    }

    void DailyRush()
    {
        RunOnly<DailyRushEventScriptable>();
        StartAsDeveloper();
        var rush = DailyRushEventScriptable.Instance;
        Press("ResetDailyRushData", () => Saved(rush, "SetID") == -1);
        Choose("EventStartSetID", "1");
        Press("ForceStartEvent", () => Saved(rush, "SetID") == 1 && rush.CurrentTier == rush.sets[1].SetItems[0] && EndsIn(rush, minutes: 24 * 60));
        Reads("EventSetID", "1");
        Enter("CurrentDailyRushPoints", "1", () => Saved(rush, "GoalPoints") == 1);
        Press("ResetDailyRushPoints", () => Saved(rush, "GoalPoints") == 0);
        Enter("DailyRushPointsToAdd", "9999", () => Saved(rush, "ClaimedTiers") > 0 && Saved(rush, "CurrentLeaderboardPoints") > 0);
        Enter("CurrentDailyRushRank", "99", () => rush.TypedPlayerEventData.ClaimedTiers is > 0 and < 3);
        Enter("CurrentDailyRushRank", "0", () => Saved(rush, "ClaimedTiers") == 0 && rush.CurrentGoalMaxPoints > 0);
        Enter("DailyRushWeeklyScore", "90000", () => Saved(rush, "CurrentLeaderboardPoints") == 90000 && rush.leaderboardData.WillGainReward);
        Enter("DailyRushMonthlyScore", "80000", () => Saved(rush, "CurrentMonthlyLeaderboardPoints") == 80000 && rush.monthlyLeaderboardData.WillGainReward);
        var month = rush.monthlyLeaderboardData;
        Enter("CurrentDailyRushMonthlySegment", "99", () => month.GetSegment(month.AverageLevelsPerDay) == month.WeeklyLeaderboardSegments[^1]);
        Press("ForceEndLeaderboardLocal", () => rush.leaderboardData.LeaderboardHasReset);
        Press("ForceEndMonthlyLeaderboardLocal", () => month.LeaderboardHasReset);
        Press("RollRandomEventAndStart", () => Saved(rush, "CurrentLeaderboardPoints") == 0 && rush.CurrentTier != null);
    }

    void Cascade()
    {
        RunOnly<CascadeEventScriptable>(Friday);
        StartAsDeveloper();
        var cascade = CascadeEventScriptable.Current;
        var bar = CascadeEventHubMenuRewardUIManager.Instance.progressBar;
        Press("ForceStartAirplaneEvent", () => cascade.HubTarget == CascadeEventTargetType.HomingTile && bar.IsOn && EndsIn(cascade, minutes: 3 * 24 * 60));
        Press("ForceStartDiamondEvent", () => cascade.HubTarget == CascadeEventTargetType.BlueDiamondTile);
        Enter("CurrentCascadePoints", "2", () => Saved(cascade, "EventPoints") == 2 && bar.progressLabel.Text.StartsWith("2/"));
        int first = cascade.GetCurrentEventRewards()[0].requiredPoints;
        Choose("PointsMultiplier", $"{first}");
        Enter("PointsToAdd", "1", () => Saved(cascade, "EventPoints") == 2 + first && Saved(cascade, "ClaimedTiers") == 1);
        Press("ResetCascadePoints", () => Saved(cascade, "EventPoints") == 0 && Saved(cascade, "ClaimedTiers") == 0);
        Press("ResetCascadeData", () => !cascade.IsRunning && !bar.IsOn);
    }

    void Offer()
    {
        RunOnly<EndlessOfferScriptable>();
        StartAsDeveloper();
        var offer = EndlessOfferScriptable.Current!;
        Reads("EndlessModeEventStatus", "Time To Next Event ~ 3:13:5.:..");
        Press("ForceStartEndlessOffer", () => offer.IsOnOffer && EndsIn(offer, minutes: 7 * 24 * 60));
        Reads("EndlessModeEventStatus", "Time Remaining ~ 6:23:59:..");
        Enter("CurrentStage", "2", () => Saved(offer, "CurrentStage") == 2);
        Press("ForceEndEndlessOffer", () => offer.IsTimeUp);
        Press("ForceClearEndlessOfferData", () => Saved(offer, "CurrentStage") == 0 && !offer.IsOnOffer);
    }

    void Party()
    {
        RunOnly<PartyQuestScriptable>();
        StartAsDeveloper();
        var party = PartyQuestScriptable.Current;
        party.TutorialSeen = true;
        Press("ForceStartPartyQuest", () => Saved(party, "CompetitionRemainingPlayers") == 99 && party.EventState == PartyQuestEventState.NotStarted);
        Press("WinStage", () => party.TypedPlayerEventData.Stage == 1 && IsOpen(UIPanelIds.PartyQuestContest));
        Press("LoseStage", () => party.EventState == PartyQuestEventState.OnCooldown);
        Press("EndCooldown", () => party.EventState == PartyQuestEventState.NotStarted);
        Press("TriggerRewards", () => party.EventState == PartyQuestEventState.Finished && Player.Currency.Coins > 1000);
        Press("ResetTutorial", () => !party.TutorialSeen);
    }

    void Lottery()
    {
        RunOnly<LotteryEventScriptable>();
        StartAsDeveloper();
        var lottery = LotteryEventScriptable.Current;
        Reads("EventStatus", "Disabled: Time To Next Event ~ 1:13:5.:..");
        Reads("EventStartTime", "Next Event Start: 01/07/2026 00:00");
        Reads("EventEndTime", "Next Event End: 01/10/2026 00:00");
        Press("ForceStartLotteryEvent", () => lottery.IsRunning && EndsIn(lottery, minutes: 3 * 24 * 60));
        Reads("EventEndTime", "01/08/2026 10:0.");
        Enter("CurrentLotteryEventTokens", "6", () => Saved(lottery, "LotteryEventTokens") == 6);

        var record = lottery.TypedPlayerEventData;
        lottery.IsFTUECompleted = true;
        lottery.HasSeenFirstLifetimeTokenAmountPopup = true;
        record.HasSeenPromoPopup = true;
        record.StartedEvents = 5;
        var letter = lottery.CurrentWordData.LetterData[1];
        lottery.BuyTile(4, letter);
        Reads("FTUEStatus", "FTUE Completed");
        Reads("HasSeenPromoPopup", "Has seen promo popup: True");
        Reads("ClaimedLetters_RAW", "2"); // a bit for each letter
        Reads("ClaimedLetters", $"{letter.Letter} - ");
        Reads("ClaimedImages", "(0, )+");
        Reads("ClaimedTiles", "4 - ltr1, ");
        Choose("ResetLotteryEventTotalPlays");
        Reads("TotalLotteryEventsPlayed", "Total Events Played: 1"); // the running event counts
        Press("ResetLotteryEventFirstLifetimeTokenAmountRedirect", () => !lottery.HasSeenFirstLifetimeTokenAmountPopup);
        Panels.Show(UIPanelIds.LotteryEventMain);
        Press("FillWordReward", () => IsOpen(UIPanelIds.LotteryEventRewardClaim_Word));
        Press("ForceEndLotteryEvent", () => lottery.State == LotteryEventStates.Finished);
        record.HasEventClosed = true;
        Press("RefreshLotteryEvent", () => !record.EventIsActive);
        Press("ResetLotteryEventProgress", () => record is { LotteryEventTokens: 0, ClaimedTiles.Count: 0 });
        Press("ResetLotteryEventFTUE", () => !lottery.IsFTUECompleted);
    }

    void Race()
    {
        var race = RunOnly<RaceEventScriptable>(Friday);
        race.segments = [race.segments[0], new() { minAverageLevelsPerDay = 8, goals = [2000] }];
        StartAsDeveloper();
        Reads("RaceEventStartTime", "01/14/2026 00:00");
        Press("ForceStartRaceEvent", () => race.EventState == IRaceEvent.EventStates.Active && Scenes.First<UI_RaceEventButton>() != null && EndsIn(race, minutes: 2 * 24 * 60));
        Reads("SegmentInfo", "0 to 7");
        Enter("CurrentRaceEventSegment", "99", () => race.CurrentGoal == 2000);
        Reads("SegmentInfo", @"8\+");
        Reads("AIPoints", "0/0/0/0");
        Enter("CurrentRaceEventPoints", "5", () => Saved(race, "RacePoints") == 5);
        Choose("ActiveProgressionCount", "7");
        Press("AddActiveProgression", () => Saved(race, "RacePoints") == 12 && race.Data.SavedScores.scores!.Sum() > 0);
        Use("DumpEventProbabilities");
        Then("DumpEventProbabilities", () => Regex.IsMatch(Report, @"High Gains:\n\d+-\d+ \(\d+%\)(.|\n)*Difficulty: normal\nFirst Level Easy Trigger: True\n"));
        Press("EndRaceEvent30MinutesLeft", () => EndsIn(race, minutes: 30));
        Press("EndRaceEvent", () => race.EventState == IRaceEvent.EventStates.Finished);
        Press("ResetRaceEventData", () => Saved(race, "StartedEvents") == 0);
    }

    void Duel()
    {
        RunOnly<VersusEventScriptable>(Friday);
        StartAsDeveloper();
        var duel = VersusEventScriptable.Current;
        Reads("VersusEventStartTime", "01/11/2026 00:00");
        Press("ForceStartVersusEvent", () => duel.Data.HasStartedCompetition && Scenes.First<UI_VersusEventButton>() != null && EndsIn(duel, minutes: 24 * 60));
        Reads("VersusAIPointBreakdown", "EMPTY");
        Enter("CurrentVersusEventSegment", "99", () => duel.CurrentSegmentInfo == duel.segmentInfos[^1]);
        Enter("CurrentVersusEventPoints", "8", () => Saved(duel, "VersusPoints") == 8);
        PlayFabServerAdapter.FakeTimeHours = .25f;
        Reads("CompetitionTimeElapsed", "0:1[45]:..");
        Reads("VersusAIPoints", "[1-9][0-9]*");
        Reads("VersusAIPointBreakdown", @"(normal|hard):[12](, \w+:\d)*");
        Press("EndVersusEvent30MinutesLeft", () => EndsIn(duel, minutes: 30));
        Press("EndVersusEvent", () => EndsIn(duel, minutes: 0));
        Press("ResetVersusEventData", () => Saved(duel, "StartedEvents") == 0);
    }

    void Adverts()
    {
        StartAsDeveloper();
        var adverts = Service.Get<AdService>();
        Service.Get<StoreService>().DEBUG_SetOverrideStoreSegmentation((int)StoreSegmentNames.NonBuyers);
        Use("OpenAdNetworkMediator");
        Then("OpenAdNetworkMediator", () => Report.Contains("Ready: " + adverts.AdsConfiguration.MaxSdkSettings.RewardedAdUnitID));
        Press("PlayRewardedAd_500_Coins", () => IsOpen(PNL_Advert.Id));
        Step(10 * 60);
        PressBackKey();
        StepUntil(() => Player.Currency.Coins == 500, 600);
        Player.SecondaryCoreData.DailyAdWatches[(int)AdPlacementId.RV_ExtraLife] = 2;
        Reads("TotalExtraLifeAdWatches", "2 / [1-9]");
        Reads("TotalExtraMoveAdWatches", "0 / [1-9]");
        Reads("TotalDailyAdWatches", $"3 / {adverts.DailyAdLimit}");
        Preferences.Set("levelAdCount", 2);
        Press("ResetDailyAdWatches", () => Stored(player => player.Secondary.Json["DAW"]!.AsObject().Count) == 0 && Preferences.GetInt("levelAdCount") == 0);
        Assert.True(adverts.IsExtraLivesAdAvailable);
        Press("ForceAdUnavailable", () => !adverts.IsExtraLivesAdAvailable);
    }

    void Segments()
    {
        StartAsDeveloper(prepare: player => player.Core.Json["LastFivePurchasePrices"] = new JsonArray(0, 0, 300, 0, 200));
        Reads("PricesIn", @"Cents,  \$1 = 100");
        Reads("AveragePurchasePrice", "250");
        Enter("AveragePurchasePrice", "4999", () => Stored(player => player.Core.Json["LastFivePurchasePrices"]![4]!.GetValue<int>()) == 4999);
        Enter("DaysSinceLastPurchase", "3", () => PNL_Store.CalculateDaysSinceLastPurchase() == 3);
        Enter("CurrentSegmentOverride", "6", () => PNL_Store.CurrentSegment == StoreSegmentNames.ActiveBuyers);
        Reads("CurrentSegment", @"\(Override\)ActiveBuyers");
        Reads("CurrentThreshholdMinPrice", $"{PNL_Store.CurrentPricePoint.MinimumAveragePurchaseCost}");
        Press("ClearSegmentationOverride", () => PNL_Store.CurrentSegment != StoreSegmentNames.ActiveBuyers);
        Preferences.Set("starterPackOneSeen", 1);
        Press("ResetSegmentationStats", () => PNL_Store.AverageSpend == 0 && PNL_Store.CalculateDaysSinceLastPurchase() == 0 && !Preferences.Has("starterPackOneSeen"));
    }

    void ABTests()
    {
        StartAsDeveloper();
        var service = Service.Get<FirebaseRemoteConfigService>();
        Reads("CurrentABSplitTestName", "baseline_[ab]");
        Choose("ABTestIndex", "10");
        Reads("AbTestName", "NoShortGoals");
        Press("SetDebugABTest", () => !service.ConfigValues["short_goals_enabled"].BooleanValue && Preferences.GetString("__ABTestCustomGroup") == "NoShortGoals");
        Press("Reset", () => service.ConfigValues["short_goals_enabled"].BooleanValue);
        Assets.Load<Outside.RemoteConfig.RemoteValues>("remote-config/values").Values["fresh"] = "yes";
        Press("RefetchRemoteConfig", () => service.Client.Values.ContainsKey("fresh"));
        string token = Service.Get<FirebaseMessagingService>().DeviceToken;
        Press("GetFireBaseToken", () => Clipboard.Text == token);
        Reads("FirebaseToken", Regex.Escape(token));
    }

    void Consent()
    {
        StartAsDeveloper();
        Press("ResetConsent", () => !ConsentPlatform.Current.CanRequestAds && ConsentPlatform.Current.IsShowingForm);
    }

    void Notifications()
    {
        StartAsDeveloper();
        Choose("PushNotificationIndex", "99");
        Reads("PushNotificationString", "versusevent_startingsoon");
        Press("SetDebugPushNotification", () => Service.Get<PushNotificationService>().ScheduledDebugNotification == "versusevent_startingsoon");
    }

    void Survey()
    {
        string version = SurveySettings.Instance.version;
        StartAsDeveloper(prepare: player => (player.Secondary.Json["LSU"], player.Secondary.Json["LSS"]) = ("old", version));
        Reads("SurveyVersion", version);
        Reads("HasUsedSurvey", "False");
        Reads("HasSeenSurveyPopup", "True");
        Reads("LastUsedSurvey", "old");
        Reads("LastSeenSurveyPopup", version);
        Press("ResetSurvey", () => Stored(player => player.Secondary.Text("LSU") + player.Secondary.Text("LSS")) == "");
    }

    // ---- The lines of the tables ----

    void Press(string option, Func<bool> effect, [CallerArgumentExpression(nameof(effect))] string expected = "") => Enter(option, "", effect, expected);

    void Enter(string option, string number, Func<bool> effect, [CallerArgumentExpression(nameof(effect))] string expected = "")
    {
        Use(option, number);
        Close();
        Then(option, effect, expected);
    }

    /// <summary>An option that only chooses: the lines after it show its effect.</summary>
    void Choose(string option, string number = "") => Enter(option, number, () => true);

    void Then(string option, Func<bool> effect, [CallerArgumentExpression(nameof(effect))] string expected = "")
    {
        used.Add(option);
        for (int i = 0; i < 400 && !effect(); i++) Step(10);
        Assert.True(effect(), $"After {option}: {expected}\n{string.Join('\n', effect() ? [] : TakeErrors())}");
        Close();
    }

    void Reads(string option, string pattern)
    {
        used.Add(option);
        var row = Find(option);
        Assert.Matches($"^{pattern}$", row.Value.IsOn ? row.Value.Text : row.Field.Text);
        Close();
    }

    static JsonNode? SavedRecord(BaseRealtimeEvent liveEvent) =>
        Stored(player => player.Stored.Data.GetValueOrDefault(RealtimeEventSaverPlayFab.GetEventKey(liveEvent.EventID))) is { } text ? JsonNode.Parse(text) : null;

    static int? Saved(BaseRealtimeEvent liveEvent, string member) => SavedRecord(liveEvent)?[member]?.GetValue<int>();

    /// <summary>By the record that the backend holds.</summary>
    static bool EndsIn(BaseRealtimeEvent liveEvent, int minutes) =>
        Math.Abs((EventDates.Read(SavedRecord(liveEvent)?["EventEndDate"]?.GetValue<string>()) - Now).TotalMinutes - minutes) < 1;
}
