using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Outside.Consent;

namespace Lumavale.Services;

/// <summary>
/// Rewarded videos: whether one may be offered today, showing it, counting and reporting it. The caller decides what the reward is.
/// The counts are in the player's record, and begin anew with each day of the server.
/// </summary>
[DependsOn(typeof(LaunchAllExternalToolsService), typeof(QVAnalyticsService))]
public sealed class AdService : Component, IServiceAsync
{
    const string SaveReason = "Ad Watched";

    (Action Reward, AdPlacementId Placement)? pendingRequest;
    bool isOpening;

    public required QVAdSettings Settings { get; set; }
    public required AdsConfiguration AdsConfiguration { get; set; }
    public required AdManager AdManager { get; set; }

    /// <summary>For developers: true when no video is offered, and every request fails.</summary>
    [NotAuthored]
    public bool ForceAdUnavailable { get; set; }

    public string EssentialsLoadingMessage => "Loading Ads";

    /// <summary>True when today's limits allow the offer, whether or not a video is loaded.</summary>
    public bool IsExtraLivesAdAvailable => MayOffer(Settings.ExtraLifeSettings, AdPlacementId.RV_ExtraLife);

    /// <inheritdoc cref="IsExtraLivesAdAvailable"/>
    public bool IsExtraTurnAdAvailable => MayOffer(Settings.ExtraTurnsSettings, AdPlacementId.RV_ExtraMoves);

    public int DailyAdLimit => Settings.GetTotalDailyAdWatches(Segment);

    /// <summary>Can be below zero.</summary>
    public int AdsRemaining => DailyAdLimit - WatchesToday.Values.Sum();

    /// <summary>True from a request until its reward is given, or it has ended without one.</summary>
    public bool IsShowingAd => pendingRequest != null;

    /// <summary>True when a video is loaded, whatever the limits.</summary>
    public bool AdsAvailable => AdManager.IsAdAvailable(AdType.RewardedVideo);

    static StoreSegmentNames Segment => Service.Get<StoreService>().StoreSegmentation;

    static Dictionary<int, int> WatchesToday => ServerService.User.SecondaryCoreData.DailyAdWatches;

    public Task InitEssentials()
    {
        if (Match3TestLevel.IsInTestLevel) return Task.CompletedTask;
        var recorder = new StartupStepRecorder("Service Initialization Essentials", nameof(AdService));
        ResetDebug();
        bool hasConsent = QVAnalyticsService.HasConsent && ConsentPlatform.Current.Choice.PersonalAdverts;
        AdManager.Initialise(
            new AdManagerSettings(QVAnalyticsService.AnalyticsUserID, hasConsent), AdsConfiguration, new MaxAdsService(AdsConfiguration.MaxSdkSettings));
        AdManager.OnAdClosed += OnClosed;
        AdManager.OnAdEnded += (_, info) => Finish(info, isRewarded: false);
        AdManager.OnAdError += OnError;
        AdManager.OnAdReward += (_, _, info) => Finish(info, isRewarded: true);
        AdManager.OnAdOpened += OnOpened;
        EventManager.Listen<NewDayEvent>(BeginNewDay);
        QVAnalyticsService.OnFillDefaultParameters += (parameters, _) => FillAnalytics(parameters);
        recorder.SendComplete();
        return Task.CompletedTask;
    }

    public Task InitFinal() => Task.CompletedTask;

    public void ResetDebug() => ForceAdUnavailable = false;

    public bool CanPlayAd(AdType type) => AdManager.CanPlayAd(type);

    public bool DailyAdWatchLimitMet(StoreSegmentNames segment) => WatchesToday.Values.Sum() >= Settings.GetTotalDailyAdWatches(segment);

    /// <summary>
    /// Shows a video, or tells the player that there is none. It checks no limits: callers do that before they offer a video. While a request is under
    /// way, another is ignored, and until the video opens the player can press nothing, because the reward is for the screen that offers it.
    /// </summary>
    /// <param name="onReward">Runs only when the video was watched to its end.</param>
    public void ShowRewardedVideo(Action onReward, AdPlacementId placement)
    {
        if (pendingRequest != null) return;
        pendingRequest = (onReward, placement);
        isOpening = true;
        Mute(AudioMuteType.Pause);
        if (ForceAdUnavailable) Fail("Debug Disabled");
        else if (!AdManager.ShowAd(AdType.RewardedVideo, placement.ToString())) Fail("Unsupported or unavailable");
        AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, Wait.Until(() => !isOpening).AsTask()).Forget("Opening an advert");
    }

    public void FireAnalytics(string status, IAdInfoProvider? info)
    {
        var parameters = new Dictionary<string, object?>().Request(
            AnalyticsParameterNames.match3Event.match3IsEndless, AnalyticsParameterNames.match3Event.match3EndlessIndex,
            "endlessOfferSequence", "endlessOfferTimeRemaining", "adsLimit", "adsRemaining", "adsAvailable");
        parameters["adServeStatus"] = status;
        parameters["adParameters"] = info == null ? "{}" : CoreAnalyticsEvents.Json(
            new { adSourceName = info.Placement, adSourceID = info.AdUnitIdentifier, networkSDK = info.NetworkName, adType = nameof(AdType.RewardedVideo) });
        parameters["adRevenue"] = info?.Revenue ?? 0;
        parameters["adRevenuePrecision"] = info?.RevenuePrecision ?? "";
        Service.Get<QVAnalyticsService>().FireEvent("adEvent", parameters.Request(AnalyticsParameterNames.PartyQuest), logging: true);
    }

    bool MayOffer(QVAdSettings.ExtraLifeSettingsData offer, AdPlacementId placement)
    {
        if (ForceAdUnavailable || !AdManager.Initialised) return false;
        var segment = Segment;
        int requiredLevel = Settings.UseAlternativeSettings(segment) ? offer.AlternativeRequiredMatch3Level : offer.RequiredMatch3Level;
        if (segment == StoreSegmentNames.NewPlayers && ServerService.User.CurrentMatch3Level < requiredLevel) return false;
        return !DailyAdWatchLimitMet(segment) && WatchesToday.GetValueOrDefault((int)placement) < offer.GetDailyAdWatches(segment);
    }

    void OnOpened(AdType type, IAdInfoProvider info)
    {
        isOpening = false;
        if (pendingRequest != null) FireAnalytics("STARTED", info);
    }

    void OnClosed(AdType type, IAdInfoProvider info)
    {
        if (type != AdType.Banner) Mute(AudioMuteType.Unpause);
    }

    void OnError(AdType type, IErrorInfoProvider error)
    {
        EngineLog.Error(
            $"Ad error: {error.ErrorCode}: {error.Message}\n{error.AdLoadFailureInfo}\n{error.MediatedNetworkErrorCode}: {error.MediatedNetworkErrorMessage}");
        Fail(error.Message);
    }

    /// <summary>Ends the request and returns it; null when it has already ended, since only its first result counts.</summary>
    (Action Reward, AdPlacementId Placement)? TakeRequest()
    {
        var request = pendingRequest;
        pendingRequest = null;
        isOpening = false;
        if (request != null) Mute(AudioMuteType.Unpause);
        return request;
    }

    void Fail(string reason)
    {
        if (TakeRequest() is not { } request) return;
        UIPanel.UIPanelService.GetPanel<PNL_NoAdsPopup>(UIPanelIds.AdUnavailable).Setup(request.Placement.ToString(), reason);
        UIPanel.UIPanelService.Show(UIPanelIds.AdUnavailable);
    }

    void Finish(IAdInfoProvider info, bool isRewarded)
    {
        if (TakeRequest() is not { } request) return;
        if (isRewarded)
        {
            request.Reward();
            WatchesToday.AddOrAddToValue((int)request.Placement, 1);
            ServerService.User.SaveInBackground(SaveReason);
            FireAnalytics("FINISHED", info);
        }
        FireAnalytics("ENDED", info);
    }

    void FillAnalytics(Dictionary<string, object?> parameters)
    {
        if (!ServerService.UserLoggedIn) return;
        parameters.Offer("adsAvailable", AdsAvailable);
        parameters.Offer("adsRemaining", AdsRemaining);
        parameters.Offer("adsLimit", DailyAdLimit);
    }

    void Mute(AudioMuteType type) => EventManager.Fire(this, new AudioPauseRequest(type));

    static void BeginNewDay()
    {
        if (WatchesToday.Count == 0) return;
        WatchesToday.Clear();
        ServerService.User.SaveInBackground(SaveReason);
    }
}
