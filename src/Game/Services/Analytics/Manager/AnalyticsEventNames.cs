namespace Lumavale.Services;

/// <summary>Event names for the <see cref="AnalyticsManager"/>, not for the game's own events.</summary>
public sealed class AnalyticsEventNames
{
    public string appSessionSuspended = nameof(appSessionSuspended);
    public string appSessionClosed = nameof(appSessionClosed);
    public string iapPurchased = nameof(iapPurchased);
    public string adEvent = nameof(adEvent);
}
