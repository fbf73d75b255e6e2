using System.Text.Json;
using Lumavale.Engine;
using Lumavale.Events;
using Lumavale.Outside.AppStore;
using Lumavale.Outside.Embedded;

namespace Lumavale.Playtests;

/// <summary>Checks that everything paid for with real money has come, however late it was credited.</summary>
public sealed class PurchaseWatchdog : GiftWatchdog
{
    readonly HashSet<string> knownOrderIds = [];

    /// <summary>Orders that are paid and may still be on their way.</summary>
    public static List<StoreOrder> OpenOrders =>
        DataFolder.Read(DataFolder.File("orders.json"), json => JsonSerializer.Deserialize<List<StoreOrder>>(json)) ?? [];

    protected override void Note(string call, PlayerState now)
    {
        base.Note(call, now);
        if (call != "Store.Pay") return;
        foreach (var order in OpenOrders.Where(order => knownOrderIds.Add(order.OrderId)))
        {
            // What the endless offer sells are empty bundles: the stage of the offer says what the player gets.
            var stage = EndlessOfferScriptable.Current?.configs.SelectMany(config => config.OfferItems)
                .FirstOrDefault(item => item.productIAP == order.ProductId);
            string by = $"{order.ProductId} was paid for as";
            if (stage == null) Promise(by, order.ProductId, 1);
            else stage.customRewards.Rewards.ForEach(reward => Promise(by, reward.ItemID, reward.Amount));
        }
    }

    protected override void LookAtRest(Playtest test)
    {
        if (OpenOrders is []) base.LookAtRest(test);
    }
}
