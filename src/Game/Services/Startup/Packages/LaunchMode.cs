namespace Lumavale.Services;

public enum LaunchMode { Analytics, SubscriptionManagement, Unknown }
