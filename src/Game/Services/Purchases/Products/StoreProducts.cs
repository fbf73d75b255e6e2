/*
 * Maps products to store ids and back through two dictionaries that are filled together, and
 * enumerates the products in the order in which they were added.
 */
using System.Collections;

namespace Lumavale.Services;

/// <summary>The products that the app store offers, with its ids for them.</summary>
public sealed class StoreProducts : IEnumerable<KeyValuePair<IAPProduct, string>>
{
    /// <summary>
    /// Shared by its users: StoreManager returns it while it has no store, so nothing may be added
    /// to it.
    /// </summary>
    public static readonly StoreProducts Empty = [];

    readonly OrderedDictionary<IAPProduct, string> productsToId = [];
    readonly Dictionary<string, IAPProduct> idToProducts = [];

    public bool HasProduct(IAPProduct product) => productsToId.ContainsKey(product);

    public string? GetProductId(IAPProduct product) => productsToId.GetValueOrDefault(product);

    public IAPProduct? GetProduct(string id) => idToProducts.GetValueOrDefault(id);

    public IEnumerator<KeyValuePair<IAPProduct, string>> GetEnumerator() => productsToId.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Writes both directions in one step. A key that is already present gets the new value instead
    /// of an exception.
    /// </summary>
    internal void AddProduct(IAPProduct product, string id) => (productsToId[product], idToProducts[id]) = (id, product);
}
