namespace Lumavale.Outside.Analytics;

/// <summary>Follows what players pay.</summary>
public interface ISubscriptionAnalytics
{
    void Initialise(string projectKey, string launchMode, string environment, bool kidsMode);

    void SetUserProperty(string name, string value);

    /// <summary>Makes the service look for purchases that it hasn't heard of.</summary>
    void SyncPurchases();

    /// <summary>Null when the service wasn't initialised or can't be reached.</summary>
    Task<string?> GetUserId();
}
