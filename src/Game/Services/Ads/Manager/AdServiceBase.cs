namespace Lumavale.Services;

public delegate void AdEventDel(AdType type, IAdInfoProvider info);

public delegate void AdErrorEventDel(AdType type, IErrorInfoProvider error);

public delegate void AdRewardEventDel(AdType type, IRewardProvider reward, IAdInfoProvider info);

/// <summary>The back end of the <see cref="AdManager"/>. An advert that comes is opened and then started; one that leaves is closed and then ended.</summary>
public abstract class AdServiceBase
{
    public abstract event AdErrorEventDel? OnAdError;
    public abstract event AdEventDel? OnAdOpened, OnAdStarted, OnAdClicked, OnAdClosed, OnAdEnded, OnAdRevenuePaid;
    public abstract event AdRewardEventDel? OnAdReward;

    /// <summary>True when adverts can be loaded from now on.</summary>
    public abstract bool Initialise(AdServiceSettings settings);

    public abstract void Shutdown();

    public abstract bool IsAdSupported(AdType type);

    public abstract bool IsAdAvailable(AdType type);

    /// <summary>True when the load was requested.</summary>
    public abstract bool LoadAd(AdType type);

    /// <summary>True when the showing was requested.</summary>
    public abstract bool ShowAd(AdType type, string placement);

    public abstract void HideBanner();
}
