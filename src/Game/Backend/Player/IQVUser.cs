using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>The signed-in player, for code that needs no more of the backend than this.</summary>
public interface IQVUser
{
    /// <summary>Null before the first fetch.</summary>
    IInventory? Inventory { get; }

    int CurrentMatch3Level { get; }
    int CurrentWeddingId { get; }
    int CurrentStreak { get; }
    int TasksCompleteCount { get; }
    bool IsDevUser { get; }
    SecondaryCoreData SecondaryCoreData { get; }

    /// <inheritdoc cref="User.RunGenericUpdateServerScript"/>
    Task<JsonNode> RunGenericUpdateServerScript(string functionName, object? args);

    /// <summary>Applies the answer to a purchase, and takes the prices off the balances.</summary>
    IInventory UpdateLocalInventoryFromItems(IEnumerable<ItemInstance> updatedItems);

    /// <summary>Changes the number of a booster in the game only, until the backend sends the true one. Does nothing when the player owns none.</summary>
    void LocallySetBoosterAmount(string boosterType, int boosterAmount);
}
