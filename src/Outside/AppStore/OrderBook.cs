using System.Text.Json;

namespace Lumavale.Outside.AppStore;

/// <summary>The orders that are paid and not confirmed yet. Each change is on the disk before its method returns.</summary>
sealed class OrderBook
{
    readonly string file = DataFolder.File("orders.json");

    public IReadOnlyList<StoreOrder> Open
    {
        get => field ??= [.. DataFolder.Read(file, json => JsonSerializer.Deserialize<List<StoreOrder?>>(json))?.OfType<StoreOrder>() ?? []];
        private set
        {
            DataFolder.Write(file, JsonSerializer.SerializeToUtf8Bytes(value));
            field = value;
        }
    }

    public void Add(StoreOrder order)
    {
        if (!Open.Contains(order)) Open = [.. Open, order];
    }

    public void Remove(StoreOrder order)
    {
        if (Open.Contains(order)) Open = [.. Open.Where(open => open != order)];
    }
}
