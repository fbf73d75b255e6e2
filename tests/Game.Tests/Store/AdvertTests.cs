using Lumavale.Meta;
using Lumavale.Outside;
using Lumavale.Outside.Adverts;
using Lumavale.Services;

namespace Lumavale.Store;

public class AdvertTests : StoreGameTest
{
    int rewards;

    [Theory]
    [InlineData(2, 0, "STARTED ad_impression ENDED")]
    [InlineData(7, 0, "STARTED ad_impression ENDED")]
    [InlineData(8, 1, "STARTED ad_impression ad_reward FINISHED ENDED")]
    public void Only_a_clip_watched_to_its_end_is_rewarded_and_only_once(int seconds, int earned, string reported)
    {
        StartInHub(level: 100);
        Ask();
        Ask();
        Assert.True(Sounds.Master.IsPaused);
        WatchClip(seconds);
        Assert.Equal((earned, 8 - earned, false, true), (rewards, Ads.AdsRemaining, Sounds.Master.IsPaused, Ads.AdsAvailable));
        Assert.Equal(reported, string.Join(' ',
            from line in AnalyticsTests.Recorded()
            where line.Name is "adEvent" or "ad_impression" or "ad_reward"
            select line.Name == "adEvent" ? $"{line.Parameters!["adServeStatus"]}" : line.Name));
    }

    [Fact]
    public void The_limits_of_a_day_hold_across_a_restart_and_end_with_the_day()
    {
        StartInHub(level: 100);
        Watch(3, AdPlacementId.RV_ExtraLife);
        Restart();
        StepUntilIdle();
        Assert.Equal((false, true), (Ads.IsExtraLivesAdAvailable, Ads.IsExtraTurnAdAvailable));
        Watch(5, AdPlacementId.RV_EndlessOffer);
        Assert.Equal((false, 0), (Ads.IsExtraTurnAdAvailable, Ads.AdsRemaining));

        OutsideWorld.UtcNow += TimeSpan.FromHours(15);
        Restart();
        StepUntilIdle();
        Assert.Equal((true, true, 8), (Ads.IsExtraLivesAdAvailable, Ads.IsExtraTurnAdAvailable, Ads.AdsRemaining));

        void Watch(int times, AdPlacementId placement)
        {
            for (int i = 0; i < times; i++)
            {
                Ask(placement);
                WatchClip();
            }
        }
    }

    [Fact]
    public void New_players_are_spared_below_level_100_and_have_allowances_of_their_own_up_to_149()
    {
        StartInHub(level: 2);
        Ads.Settings.ExtraLifeSettings.storeSegmentationAdSettings[0].AlternativeDailyAdWatches = 0;
        foreach (var (segment, level, firstContinue, isOffered) in new[]
        {
            (StoreSegmentNames.NewPlayers, 99, 0, false), (StoreSegmentNames.NonBuyers, 99, 0, true),
            // The settings don't list this segment.
            (StoreSegmentNames.Unset, 150, 0, false),
            // Who has paid for a continue before level 100 has the usual allowance.
            (StoreSegmentNames.NewPlayers, 149, 0, false), (StoreSegmentNames.NewPlayers, 149, 50, true), (StoreSegmentNames.NewPlayers, 150, 0, true),
        })
        {
            Store.DEBUG_SetOverrideStoreSegmentation((int)segment);
            Player.CoreData.Match3Level = level;
            Player.SecondaryCoreData.FirstContinueLevel = firstContinue;
            Assert.True(isOffered == Ads.IsExtraLivesAdAvailable, $"{segment} at {level}, first continue {firstContinue}");
        }
    }

    [Theory]
    [InlineData("Adverts.Load", Fault.Outage, "Unsupported or unavailable")]
    [InlineData("Adverts.Show", Fault.Outage, "The advert can't be shown")]
    [InlineData("Adverts.Show", Fault.Hangs, "The advert can't be shown")]
    public void A_video_that_fails_is_told_and_the_next_one_plays(string call, Fault fault, string reason)
    {
        OutsideWorld.Fail(fault, call);
        StartInHub(level: 100);
        Ask();
        StepUntilOpen(UIPanelIds.AdUnavailable);
        Touch(UIPanelIds.AdUnavailable, "Ok");
        var click = AnalyticsTests.Recorded().Last(line => line.Name == "uiInteraction").Parameters!;
        Assert.Equal(("RV_ExtraLife", reason, false), ($"{click["uiLocation"]}", $"{click["uiSource"]}", Sounds.Master.IsPaused));
        Assert.NotEmpty(TakeErrors());

        Step((int)LocalAdMediation.SecondsBetweenLoads * 60);
        Ask();
        WatchClip();
        Assert.Equal(1, rewards);
    }

    [Fact]
    public void The_manager_keeps_cooldowns_and_refuses_masks_and_empty_units()
    {
        var manager = new SceneObject("Adverts").Add<AdManager>();
        var configuration = Assets.Load<AdsConfiguration>("ads/configuration");
        configuration.RewardedAdsSettings.AdTypeCooldownResets = AdType.Interstitial;
        configuration.RewardedAdsSettings.Cooldown = 1;
        Assert.False(manager.LoadAd(AdType.RewardedVideo));
        manager.Initialise(null, configuration, new MaxAdsService(configuration.MaxSdkSettings));
        Assert.Equal((false, false), (manager.LoadAd(AdType.Banner | AdType.RewardedVideo), manager.LoadAd(AdType.AppOpen)));
        Assert.Equal(2, TakeErrors().Length);

        // The cooldown begins between the author's calls and the listeners that code adds.
        string atItsEnd = "";
        manager.OnAdEnded += (type, _) => atItsEnd += $", code: {manager.IsAdOnCooldown(type)}";
        manager.Events.OnAdEnded.Add(() => atItsEnd += $"author: {manager.IsAdOnCooldown(AdType.RewardedVideo)}");
        LocalAdMediation.Clip = () => Task.FromResult(true);
        Step(5);
        Assert.Equal((false, true), (manager.IsAdOnCooldown(AdType.Interstitial), manager.ShowAd(AdType.RewardedVideo, "Test")));
        Step(5);
        Assert.Equal("author: False, code: True", atItsEnd);
        OutsideWorld.UtcNow += TimeSpan.FromSeconds(89); // an interstitial's own cooldown is 90
        Assert.Equal((true, false), (manager.IsAdOnCooldown(AdType.Interstitial), manager.AreAdsPlaying));
        OutsideWorld.UtcNow += TimeSpan.FromSeconds(1);
        Assert.False(manager.IsAdOnCooldown(AdType.Interstitial));
    }

    [Fact]
    public void What_an_author_binds_to_a_manager_runs_before_the_listeners_of_code()
    {
        Author(("managers", "<Object><StoreManager SetupStoreOnInit=\"false\"><Events OnError=\"#.Shutdown\"/></StoreManager><AdManager><Events OnAdEnded=\"#.HideBanner\"/></AdManager></Object>"));
        var managers = Assets.Load<SceneObject>("managers").Instantiate();
        var store = managers.Get<StoreManager>()!;
        Assert.Equal(("Shutdown", "HideBanner"), (store.events.onError.Calls.Single().Method, managers.Get<AdManager>()!.Events.OnAdEnded.Calls.Single().Method));

        string order = "";
        store.OnError += _ => order += "code";
        store.events.onError.Add(() => order += "author, ");
        store.HasProductBeenBought(new IAPProduct());
        Assert.Equal("author, code", order);
        TakeErrors();
    }

    static void StartInHub(int level)
    {
        Start(level);
        StepUntilIdle();
    }

    void Ask(AdPlacementId placement = AdPlacementId.RV_ExtraLife) => Ads.ShowRewardedVideo(() => rewards++, placement);
}
