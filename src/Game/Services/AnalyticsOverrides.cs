namespace Lumavale.Services;

[AssetSingleton("analytics/overrides", CreateDefaultAsset = true)]
public sealed class AnalyticsOverrides : AssetSingleton<AnalyticsOverrides>
{
    /// <summary>Logs every event that was sent.</summary>
    public bool logSuccessfulAnalyticsEvents { get; set; }
}
