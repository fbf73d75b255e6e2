namespace Lumavale.Backend;

/// <summary>The signed-in player.</summary>
public interface IQVUser
{
    int CurrentMatch3Level { get; }
    int CurrentWeddingId { get; }
    int CurrentStreak { get; }
    SecondaryCoreData SecondaryCoreData { get; }

    /// <summary>Shows another number of a booster until the backend tells the true one. Nothing happens to a player without an inventory.</summary>
    void LocallySetBoosterAmount(string boosterId, int amount) { }

    /// <summary>0 for a player without an inventory.</summary>
    int GetCurrencyAmount(string code) => 0;

    /// <summary>For developers: sets the amount.</summary>
    Task Debug_SetVirtualCurrencyAsync(string code, int amount) => throw new NotSupportedException();

    /// <summary>For developers: the level that comes next.</summary>
    Task Debug_SetMatch3LevelAsync(int level) => throw new NotSupportedException();
}
