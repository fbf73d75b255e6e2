namespace Lumavale.Backend;

/// <summary>The balances of a player.</summary>
public sealed class Currency(User assignedUser)
{
    public int Stars => assignedUser.Inventory == null ? 0 : GetCurrencyAmount(VirtualCurrencyNames.Stars);

    public int Coins => assignedUser.Inventory == null ? 0 : GetCurrencyAmount(VirtualCurrencyNames.Cash);

    /// <summary>Throws before the inventory has been fetched.</summary>
    public int GetCurrencyAmount(string currencyCode) => assignedUser.FetchedInventory.VirtualCurrency.GetValueOrDefault(currencyCode);
}
