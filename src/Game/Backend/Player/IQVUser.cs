using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>The signed-in player, for those who need no more of the backend than this.</summary>
public interface IQVUser
{
    /// <summary>None before the first fetch.</summary>
    IInventory? Inventory { get; }

    int CurrentMatch3Level { get; }
    int CurrentWeddingId { get; }
    int CurrentStreak { get; }
    int TasksCompleteCount { get; }
    bool IsDevUser { get; }
    SecondaryCoreData SecondaryCoreData { get; }

    /// <inheritdoc cref="User.RunGenericUpdateServerScript"/>
    Task<JsonNode> RunGenericUpdateServerScript(string functionName, object? args);

    /// <summary>Works in what a purchase has answered: the prices are taken from the balances here.</summary>
    IInventory UpdateLocalInventoryFromItems(IEnumerable<ItemInstance> updatedItems);

    /// <summary>Shows another number of a booster until the backend tells the true one. Nothing happens to a player who owns none.</summary>
    void LocallySetBoosterAmount(string boosterType, int boosterAmount);
}
