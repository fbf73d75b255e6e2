namespace Lumavale.Services;

public sealed class AdsConfiguration : Asset
{
    public AdTypeSettings AppOpenAdsSettings { get; set; } = new() { AdType = AdType.AppOpen, Cooldown = 90 };
    public AdTypeSettings BannerAdsSettings { get; set; } = new() { AdType = AdType.Banner };
    public AdTypeSettings InterstitialAdsSettings { get; set; } = new() { AdType = AdType.Interstitial, Cooldown = 90 };
    public AdTypeSettings RewardedAdsSettings { get; set; } = new() { AdType = AdType.RewardedVideo };
    public MaxSdkSettings MaxSdkSettings { get; set; } = new();

    /// <summary>Null, with an error in the log, for anything but a single type.</summary>
    public AdTypeSettings? GetAdTypeSettings(AdType type)
    {
        var found = GetAllAdTypeSettings(settings => settings.AdType == type).FirstOrDefault();
        if (found == null) AdsCore.Logger.LogError(this, $"Failed to recognize {nameof(AdType)}: {type}");
        return found;
    }

    public List<AdTypeSettings> GetAllAdTypeSettings(Func<AdTypeSettings, bool>? predicate = null) =>
        [.. new[] { AppOpenAdsSettings, BannerAdsSettings, InterstitialAdsSettings, RewardedAdsSettings }.Where(predicate ?? (_ => true))];
}
