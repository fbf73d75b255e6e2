namespace Lumavale.Outside.Analytics;

sealed class LocalSubscriptionAnalytics(RecordBook book) : ISubscriptionAnalytics
{
    const string Name = "Subscriptions";

    bool isInitialised;

    public void Initialise(string projectKey, string launchMode, string environment, bool kidsMode)
    {
        SetUserProperty("mode", $"{launchMode}, {environment}{(kidsMode ? ", kids" : "")}");
        isInitialised = true;
    }

    public void SetUserProperty(string name, string value) => book.SetProperty(Name, name, value);

    public void SyncPurchases() => book.Write(Name, "syncPurchases");

    public async Task<string?> GetUserId() => await OutsideWorld.Reach($"{Name}.GetUserId") && isInitialised ? RecordBook.IdWith(Name) : null;
}
