namespace Lumavale.Outside.AppStore;

public enum PurchaseFailureReason
{
    UserCancelled,

    /// <summary>The player can't be asked.</summary>
    PurchasingUnavailable,
    PaymentDeclined,

    /// <summary>It is paid, and will be delivered as soon as the backend can be reached.</summary>
    DeliveryDelayed,
}
