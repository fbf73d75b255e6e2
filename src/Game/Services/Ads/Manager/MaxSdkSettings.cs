namespace Lumavale.Services;

/// <summary>The key and the ids by which the mediation service knows the game. A type of advert without a unit id can't be loaded.</summary>
[NotPatchable]
public sealed class MaxSdkSettings
{
    public string SdkKey { get; set; } = "";
    public string AppOpenAdUnitID { get; set; } = "";
    public string RewardedAdUnitID { get; set; } = "";
    public string InterstitialAdUnitID { get; set; } = "";
    public string BannerAdUnitID { get; set; } = "";
    public List<string> TestDeviceAdvertisingIdentifiers { get; set; } = [];
    public bool UseVerboseLogging { get; set; } = true;
}
