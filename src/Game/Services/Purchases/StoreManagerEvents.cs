namespace Lumavale.Services;

/// <summary>The calls that an author gives a <see cref="StoreManager"/>: <c>&lt;Events OnError="#Panel.Close"/&gt;</c>.</summary>
public sealed class StoreManagerEvents
{
    public EventList onError = new(), onStoreInitialised = new(), onPurchaseSuccessful = new(), onPurchaseFailed = new(), onProcessingStateChange = new();
}
