using System.Text.Json;

namespace Lumavale.Outside.AppStore;

/// <summary>The orders that are paid and not confirmed yet. Each change is on the disk before its method returns.</summary>
sealed class OrderBook
{
    readonly string file = DataFolder.File("orders.json");

    public IReadOnlyList<StoreOrder> Open => Orders;

    List<StoreOrder> Orders => field ??= Read();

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

    List<StoreOrder> Read()
    {
        if (!File.Exists(file)) return [];
        try { return [.. JsonSerializer.Deserialize<List<StoreOrder?>>(File.ReadAllBytes(file))?.OfType<StoreOrder>() ?? []]; }
        catch (JsonException error)
        {
            DataFolder.SetAside(file, error.Message);
            return [];
        }
    }
}
