namespace Lumavale.Outside.AppStore;

public enum PurchaseFailureReason
{
    UserCancelled,

    /// <summary>The store's sheet can't be shown.</summary>
    PurchasingUnavailable,

    /// <summary>The answer may also have been lost. If the order is paid all the same, it is delivered later.</summary>
    PaymentDeclined,

    /// <summary>The order is paid, and is delivered as soon as the backend can be reached.</summary>
    DeliveryDelayed,
}
