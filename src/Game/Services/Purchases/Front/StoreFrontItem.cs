/*
 * Fills one item's widgets from a product's metadata, and passes a buy click on as an event that
 * carries the item, so that the listener can read the product from it.
 */
namespace Lumavale.Services;

public enum StoreFrontItemState { Unavailable, Purchased, Available }

/// <summary>One product of a <see cref="BasicVirtualStoreFront"/>; it is seen only while it can be bought.</summary>
public class StoreFrontItem : Component
{
    public UIImage? spriteDisplay;
    public TextLabel? titleDisplay, descriptionDisplay, costDisplay;
    public UIControl? purchaseButton;

    public event Action<StoreFrontItem>? OnBuyItem;

    public IAPProduct? Product { get; set; }

    public virtual void SetDisplayForProduct(IAPProduct? product, StoreFrontItemState state)
    {
        Product = product;
        // A null product gets blank metadata, which clears what an earlier product left in the
        // labels.
        var data = product?.GetOverridableMetaData() ?? new();
        spriteDisplay?.Picture = data.Icon;
        titleDisplay?.Text = TextMarkup.Escape(data.Title ?? "");
        descriptionDisplay?.Text = TextMarkup.Escape(data.Description ?? "");
        costDisplay?.Text = TextMarkup.Escape(data.PriceString ?? "");
        // Purchased and Unavailable look the same here: both hide the whole object.
        Object.SetActive(state == StoreFrontItemState.Available);
        purchaseButton?.Interactable = state == StoreFrontItemState.Available;
    }

    public virtual void BuyItem() => OnBuyItem?.Invoke(this);
}
