using Lumavale.Outside.AppStore;

namespace Lumavale.Services;

/// <summary>An app store in the terms of the game's products. It hands over each order once, and keeps it open until it is confirmed.</summary>
public interface IIAPStore
{
    event Action<string>? OnError;

    /// <summary>Raised when an order comes that nobody is waiting for.</summary>
    event Action<IAPProduct, StoreOrder>? OnNonRequestedPurchase;

    event Action<IAPProduct?, string>? OnNonRequestedPurchaseFailure;

    InitialisationState State { get; }

    bool CanRestorePurchases { get; }

    /// <summary>The wanted products that the store sells.</summary>
    StoreProducts Products { get; }

    AsyncResult<bool> InitialiseStoreAsync(PlatformFlags platform, IReadOnlyList<IAPProduct> products);

    AsyncResult<StoreOrder> BuyProductAsync(IAPProduct product);

    /// <summary>True when the product is paid, and still on its way to the player.</summary>
    bool HasOpenOrder(string storeProductId);

    /// <summary>Closes an order, because the player has what they paid for.</summary>
    void ConfirmPurchase(StoreOrder order);

    AsyncResult<bool> RestorePurchasesAsync();
}
