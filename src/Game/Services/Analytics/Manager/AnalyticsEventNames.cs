namespace Lumavale.Services;

public sealed class AnalyticsEventNames
{
    public string appSessionSuspended = nameof(appSessionSuspended);
    public string appSessionClosed = nameof(appSessionClosed);
    public string iapPurchased = nameof(iapPurchased);
    public string adEvent = nameof(adEvent);
}
