namespace Lumavale.Services;

/// <summary>A shop without code of its own: it fills an item for each product, and buys on its button.</summary>
public sealed class BasicVirtualStoreFront : StoreProductVisualiser
{
    public List<ProductRepresentationMapping> storeProducts = [];

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var mapping in storeProducts) mapping.value?.OnBuyItem += BuyItemCallback;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        foreach (var mapping in storeProducts) mapping.value?.OnBuyItem -= BuyItemCallback;
    }

    protected override void UpdateVisuals()
    {
        foreach (var mapping in storeProducts) mapping.value?.SetDisplayForProduct(mapping.key, GetProductState(mapping.key));
    }

    StoreFrontItemState GetProductState(IAPProduct? product) =>
        product == null || !storeManager.Products.HasProduct(product) ? StoreFrontItemState.Unavailable
        : storeManager.HasProductBeenBought(product) ? StoreFrontItemState.Purchased
        : StoreFrontItemState.Available;

    /// <summary>When the purchase succeeds, all items are shown anew.</summary>
    void BuyItemCallback(StoreFrontItem item)
    {
        if (item.Product != null) storeManager.BuyProductAsyncUI(item.Product);
    }

    public sealed class ProductRepresentationMapping : GenericMapping<IAPProduct, StoreFrontItem>;
}
