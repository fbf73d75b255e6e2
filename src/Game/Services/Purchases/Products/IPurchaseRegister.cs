namespace Lumavale.Services;

/// <summary>Remembers the products that can be bought only once.</summary>
public interface IPurchaseRegister
{
    bool HasProductBeenBought(IAPProduct product, string storeProductId);

    void SetProductBought(IAPProduct product, string storeProductId, bool isBought);
}
