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
}
