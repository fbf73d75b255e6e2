using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>For tests of what only reads the player: a signed-in player without a backend. Whatever would reach one fails.</summary>
public abstract class ServerOnPaper : IServerService, IQVUser
{
    public IQVUser User => this;
    public bool UserLoggedIn => true;
    public DateTime ServerTimeUTCNow { get; set; } = new(2030, 6, 1, 12, 0, 0, DateTimeKind.Utc);
    public int CurrentMatch3Level { get; set; } = 1;
    public int CurrentWeddingId { get; set; }
    public int CurrentStreak => 0;
    public int TasksCompleteCount => 0;
    public bool IsDevUser => false;
    public SecondaryCoreData SecondaryCoreData { get; } = new();
    public IInventory? Inventory => null;
    public MapListData MapListData => new();
    public int SCPurchasableModifierIndex => 0;
    public int Blockers { get; private set; }
    public IServerInterface Server => throw new NotSupportedException();

    public void ShowPurchaseBlocker() => Blockers++;
    public void HidePurchaseBlocker() => Blockers--;
    public ICatalogItem? GetCatalogItemLocal(string? itemId, bool includeAbVariants, bool trim) => null;
    public void WriteTelemetryEvent(Dictionary<string, object?> data, string eventName, string eventNamespace) => throw new NotSupportedException();
    public Task<JsonNode> RunGenericUpdateServerScript(string functionName, object? args) => throw new NotSupportedException();
    public IInventory UpdateLocalInventoryFromItems(IEnumerable<ItemInstance> updatedItems) => throw new NotSupportedException();
    public void LocallySetBoosterAmount(string boosterType, int boosterAmount) => throw new NotSupportedException();
}
