/*
 * Picks the products that are enabled for a platform, and drops the metadata that a store has laid
 * over the authored data.
 */
namespace Lumavale.Services;

/// <summary>The products that a store is set up with.</summary>
public sealed class ProductCatalogue : Asset
{
    public List<IAPProduct?> Products { get; set; } = [];

    public List<IAPProduct> GetProductsForPlatform(PlatformFlags platform) => [.. ForProductsForPlatform(platform)];

    /// <summary>
    /// Runs lazily, so the warnings for empty slots are logged anew at each enumeration.
    /// </summary>
    public IEnumerable<IAPProduct> ForProductsForPlatform(PlatformFlags platform)
    {
        foreach (var (slot, product) in Products.Index())
        {
            if (product == null) EngineLog.Warning($"{this} contains a missing product in slot {slot}");
            else if (product.IsProductEnabledForPlatform(platform)) yield return product;
        }
    }

    public void ResetProductStoreData() => Products.ForEach(product => product?.ResetData());
}
