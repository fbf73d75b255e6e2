namespace Lumavale.Services;

/// <summary>What Qonversion, the service for subscriptions, is used for.</summary>
public enum LaunchMode { Analytics, SubscriptionManagement, Unknown }
