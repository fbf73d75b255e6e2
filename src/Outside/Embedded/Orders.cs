using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>Credits what has been bought with real money.</summary>
static class Orders
{
    /// <summary>The tag of bundles that stay unopened until a claim of the endless offer takes them.</summary>
    public const string EndlessOfferTag = "EndlessOfferIAP";

    public static void Credit(Transaction backend, string playerId, string orderId, string itemId)
    {
        if (orderId == "") throw new Refusal("An order needs an id");
        if (backend.Database.Run("INSERT OR IGNORE INTO orders VALUES ($1)", orderId) == 0) return;
        var product = backend.Title.Find(itemId);
        if (product?.VirtualCurrencyPrices is not { } prices || !prices.TryGetValue(Title.RealMoney, out uint cents))
            throw new Refusal(PlayFabErrorCode.ItemNotFound, $"The store has no product {itemId}");

        var player = new PlayerState(backend, backend.Players.Load(playerId));
        player.Inventory.Keep(product);
        if (product.Tags?.Contains(EndlessOfferTag) != true) player.Inventory.GiveContents(product);
        player.Core.TotalRMSpend = checked(player.Core.TotalRMSpend + (int)cents);
        player.Core.HighestRMSpend = Math.Max(player.Core.HighestRMSpend, (int)cents);
        player.Save();
    }
}
