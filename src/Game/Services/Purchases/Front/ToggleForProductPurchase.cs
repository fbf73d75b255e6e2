namespace Lumavale.Services;

/// <summary>Switches objects on or off by whether products have been bought.</summary>
public class ToggleForProductPurchase : StoreProductVisualiser
{
    bool? currentState;

    public enum LogicalOperation { And, Or }

    public List<IAPProduct?> Products { get; set; } = [];
    public LogicalOperation ProcessingOperator { get; set; }

    /// <summary>False when a product counts while it has not been bought.</summary>
    public bool PurchaseState { get; set; } = true;

    public List<SceneObject?> Targets { get; set; } = [];

    /// <summary>True when an empty slot counts as bought.</summary>
    public bool UnavailableProductFlag { get; set; } = true;

    protected override void OnEnable()
    {
        currentState = null;
        base.OnEnable();
    }

    protected override void UpdateVisuals()
    {
        bool state = ProcessingOperator == LogicalOperation.And ? Products.All(Counts) : Products.Any(Counts);
        if (currentState == state) return;
        currentState = state;
        SetTargetState(state);

        bool Counts(IAPProduct? product) => (product == null ? UnavailableProductFlag : storeManager.HasProductBeenBought(product)) == PurchaseState;
    }

    protected virtual void SetTargetState(bool isActive)
    {
        foreach (var target in Targets)
            if (target.Exists()) target.SetActive(isActive);
    }
}
