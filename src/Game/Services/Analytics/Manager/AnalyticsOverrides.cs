namespace Lumavale.Services;

/// <summary>Which analytics systems may be sent to, and under which names; changed without a new build.</summary>
[AssetSingleton("analytics/overrides", CreateDefaultAsset = true)]
public sealed class AnalyticsOverrides : AssetSingleton<AnalyticsOverrides>
{
    public bool sendAnalyticsEvents = true, forceDebugBuild, sendAppSessionEvents = true, logSuccessfulAnalyticsEvents = true;
    public AnalyticsSystems enabledSystems = (AnalyticsSystems)~0;
    public AnalyticsEventNames analyticsEventNames = new();
    public AnalyticsParamsNames analyticsParamsNames = new();
    public AnalyticsSDKKeys analyticsSdkKeys = new();

    /// <summary>Any build that no deployment has described counts as one.</summary>
    public bool IsDebugBuild => forceDebugBuild || !File.Exists(EnvironmentSettings.BuildFile);

    public bool CanSendAnalyticsEvents => sendAnalyticsEvents;

    public bool CanSendEngineAnalyticsEvents => !IsDebugBuild && CanSend(AnalyticsSystems.EngineAnalytics);

    public bool CanSendDDNAAnalyticsEvents => CanSend(AnalyticsSystems.DeltaDNA);

    public bool CanSendGameAnalyticsEvents => CanSend(AnalyticsSystems.GameAnalytics);

    public bool CanSendFirebaseAnalyticsEvents => CanSend(AnalyticsSystems.FirebaseAnalytics);

    public bool CanSendFacebookAnalyticsEvents => CanSend(AnalyticsSystems.Facebook);

    bool CanSend(AnalyticsSystems system) => sendAnalyticsEvents && enabledSystems.HasFlag(system);
}
