using Lumavale.Outside.Adverts;

namespace Lumavale.Services;

public delegate void AdEventDel(AdType type, IAdInfoProvider info);

public delegate void AdErrorEventDel(AdType type, IErrorInfoProvider error);

public delegate void AdRewardEventDel(AdType type, IRewardProvider reward, IAdInfoProvider info);

/// <summary>
/// Gets the adverts of the <see cref="AdManager"/> from the mediation service. It neither repeats nor reloads anything. An advert that appears is reported
/// as opened and then as started; one that disappears, as closed and then as ended.
/// </summary>
public sealed class MaxAdsService(MaxSdkSettings sdkSettings, IAdMediation? sdkProvider = null)
{
    static readonly Dictionary<AdType, AdFormat> formats = new()
    {
        [AdType.AppOpen] = AdFormat.AppOpen,
        [AdType.Banner] = AdFormat.Banner,
        [AdType.Interstitial] = AdFormat.Interstitial,
        [AdType.RewardedVideo] = AdFormat.Rewarded,
    };

    readonly MaxSdkSettings sdkSettings = sdkSettings ?? throw new ArgumentNullException(nameof(sdkSettings));
    readonly IAdMediation sdkProvider = sdkProvider ?? LocalAdMediation.Current;
    bool isBannerRequested;

    public event AdErrorEventDel? OnAdError;
    public event AdEventDel? OnAdOpened, OnAdStarted, OnAdClicked, OnAdClosed, OnAdEnded, OnAdRevenuePaid;
    public event AdRewardEventDel? OnAdReward;

    /// <summary>Doesn't wait for the service to answer.</summary>
    public bool Initialise(AdServiceSettings settings)
    {
        AdsCore.Logger.Log(this, "Initialising.");
        sdkProvider.Reported += OnReported;
        var (userId, hasConsent) = settings.ManagerSettings;
        sdkProvider.Initialise(new MediationSettings(
            sdkSettings.SdkKey, string.IsNullOrWhiteSpace(userId) ? null : userId, hasConsent,
            sdkSettings.TestDeviceAdvertisingIdentifiers, sdkSettings.UseVerboseLogging));
        AdsCore.Logger.Log(this, "Initialisation complete.");
        return true;
    }

    public void Shutdown()
    {
        AdsCore.Logger.Log(this, "Shutting down.");
        if (isBannerRequested) sdkProvider.DestroyBanner(sdkSettings.BannerAdUnitID);
        sdkProvider.Reported -= OnReported;
        AdsCore.Logger.Log(this, "Shutdown complete.");
    }

    /// <summary>True for every single type; false for several at once.</summary>
    public bool IsAdSupported(AdType type) => formats.ContainsKey(type);

    public bool IsAdAvailable(AdType type)
    {
        if (type == AdType.Banner) return isBannerRequested;
        return IsAdSupported(type) && sdkProvider.IsReady(formats[type], UnitOf(type));
    }

    /// <summary>True when the load was requested.</summary>
    public bool LoadAd(AdType type)
    {
        AdsCore.Logger.Log(this, $"Loading {type}.");
        if (!IsAdSupported(type)) return AdsCore.Refuse(this, $"Cannot load unhandled {nameof(AdType)}: {type}");
        if (!HasUnit(type)) return false;
        if (type == AdType.Banner) LoadBanner();
        else sdkProvider.Load(formats[type], UnitOf(type));
        return true;
    }

    /// <summary>True when the showing was requested.</summary>
    public bool ShowAd(AdType type, string placement)
    {
        AdsCore.Logger.Log(this, $"Showing {type}. {nameof(placement)}: {placement}");
        if (!IsAdSupported(type)) return AdsCore.Refuse(this, $"Unhandled {nameof(AdType)}: {type}");
        if (!HasUnit(type)) return false;
        if (type == AdType.Banner && !isBannerRequested) LoadBanner();
        sdkProvider.Show(formats[type], UnitOf(type), type == AdType.Banner ? "" : placement);
        return true;
    }

    public void HideBanner() => sdkProvider.HideBanner(sdkSettings.BannerAdUnitID);

    void LoadBanner()
    {
        sdkProvider.Load(AdFormat.Banner, sdkSettings.BannerAdUnitID);
        isBannerRequested = true;
        sdkProvider.CreateBanner(sdkSettings.BannerAdUnitID, Color.Parse("#000000"));
    }

    bool HasUnit(AdType type) => UnitOf(type) != "" || AdsCore.Refuse(this, $"Cannot load {type} when its ad unit is empty.");

    string UnitOf(AdType type) => type switch
    {
        AdType.AppOpen => sdkSettings.AppOpenAdUnitID,
        AdType.Banner => sdkSettings.BannerAdUnitID,
        AdType.Interstitial => sdkSettings.InterstitialAdUnitID,
        _ => sdkSettings.RewardedAdUnitID,
    };

    void OnReported(AdReport report)
    {
        AdsCore.Logger.Log(this, $"On{report.Format}Ad{report.Signal} invoked.");
        if (!formats.ContainsValue(report.Format)) return;
        var type = formats.First(pair => pair.Value == report.Format).Key;
        var info = new AdInfoProvider(report);
        switch (report.Signal)
        {
            case AdSignal.LoadFailed or AdSignal.DisplayFailed:
                OnAdError?.Invoke(type, info);
                break;
            case AdSignal.Displayed or AdSignal.Expanded:
                OnAdOpened?.Invoke(type, info);
                OnAdStarted?.Invoke(type, info);
                break;
            case AdSignal.Clicked:
                OnAdClicked?.Invoke(type, info);
                break;
            case AdSignal.Hidden or AdSignal.Collapsed:
                OnAdClosed?.Invoke(type, info);
                OnAdEnded?.Invoke(type, info);
                break;
            case AdSignal.ReceivedReward:
                OnAdReward?.Invoke(type, info, info);
                break;
            case AdSignal.RevenuePaid:
                OnAdRevenuePaid?.Invoke(type, info);
                break;
        }
    }
}
