namespace Lumavale.LevelFlow;

/// <summary>The player's match-3 record as the levels see it. Whatever they take or give goes through here.</summary>
public abstract class BaseMatch3API
{
    public abstract IPlayerMatch3Data PlayerData { get; }

    public abstract int GetBoosterCount(string boosterID);

    /// <summary>
    /// Takes one of each booster, all or none; false when the player owns too few. A request that was answered before takes nothing again,
    /// so who got no answer may repeat it.
    /// </summary>
    public abstract Task<bool> ConsumeBoosters(IReadOnlyList<string> boosterIDs, string requestID);

    /// <summary>The current level is over; a new one follows when it is won.</summary>
    public abstract void EndLevel(bool isWon);
}
