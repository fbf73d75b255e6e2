namespace Lumavale.Outside.AppStore;

public enum PurchaseFailureReason
{
    UserCancelled,

    /// <summary>The store's sheet can't be shown.</summary>
    PurchasingUnavailable,
    PaymentDeclined,

    /// <summary>The order is paid, and is delivered as soon as the backend can be reached.</summary>
    DeliveryDelayed,
}
