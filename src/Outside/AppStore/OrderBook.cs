using System.Text.Json;

namespace Lumavale.Outside.AppStore;

/// <summary>The orders that are paid and not confirmed yet. Each change is on the disk before its method returns.</summary>
sealed class OrderBook
{
    readonly string file = DataFolder.File("orders.json");

    public IReadOnlyList<StoreOrder> Open => Orders;

    List<StoreOrder> Orders => field ??= [.. DataFolder.Read(file, json => JsonSerializer.Deserialize<List<StoreOrder?>>(json))?.OfType<StoreOrder>() ?? []];

    public void Add(StoreOrder order)
    {
        if (Orders.Contains(order)) return;
        Write([.. Orders, order]);
        Orders.Add(order);
    }

    public void Remove(StoreOrder order)
    {
        if (Orders.Remove(order)) Write(Orders);
    }

    void Write(List<StoreOrder> orders) => DataFolder.Write(file, JsonSerializer.SerializeToUtf8Bytes(orders));
}
