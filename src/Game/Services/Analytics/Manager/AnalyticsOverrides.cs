namespace Lumavale.Services;

/// <summary>Which analytics systems get the events of the <see cref="AnalyticsManager"/>, and under which names. The game's own events ignore it.</summary>
[AssetSingleton("analytics/overrides", CreateDefaultAsset = true)]
public sealed class AnalyticsOverrides : AssetSingleton<AnalyticsOverrides>
{
    public bool sendAnalyticsEvents = true, forceDebugBuild, sendAppSessionEvents = true, logSuccessfulAnalyticsEvents = true;
    public AnalyticsSystems enabledSystems = (AnalyticsSystems)~0;
    public AnalyticsEventNames analyticsEventNames = new();
    public AnalyticsParamsNames analyticsParamsNames = new();
    public AnalyticsSDKKeys analyticsSdkKeys = new();

    /// <summary>True also for a build without the file that describes a deployment.</summary>
    public bool IsDebugBuild => forceDebugBuild || !File.Exists(EnvironmentSettings.BuildFile);

    public bool CanSendAnalyticsEvents => sendAnalyticsEvents;

    public bool CanSendEngineAnalyticsEvents => !IsDebugBuild && CanSend(AnalyticsSystems.EngineAnalytics);

    public bool CanSendDDNAAnalyticsEvents => CanSend(AnalyticsSystems.DeltaDNA);

    public bool CanSendGameAnalyticsEvents => CanSend(AnalyticsSystems.GameAnalytics);

    public bool CanSendFirebaseAnalyticsEvents => CanSend(AnalyticsSystems.FirebaseAnalytics);

    public bool CanSendFacebookAnalyticsEvents => CanSend(AnalyticsSystems.Facebook);

    bool CanSend(AnalyticsSystems system) => sendAnalyticsEvents && enabledSystems.HasFlag(system);
}
