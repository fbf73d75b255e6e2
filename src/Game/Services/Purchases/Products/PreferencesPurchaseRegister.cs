/*
 * Stores a 1 or 0 in Preferences for each store product id; the product itself plays no part in
 * the key.
 */
namespace Lumavale.Services;

public sealed class PreferencesPurchaseRegister : IPurchaseRegister
{
    const string Prefix = "store_manager_";

    public bool HasProductBeenBought(IAPProduct product, string storeProductId) => Preferences.GetInt(Prefix + storeProductId) == 1;

    public void SetProductBought(IAPProduct product, string storeProductId, bool isBought) => Preferences.Set(Prefix + storeProductId, isBought ? 1 : 0);
}
