namespace Lumavale.Events;

/// <summary>How far a player has come on the ladder.</summary>
public sealed class CascadeEventPlayerData : EventPlayerData
{
    public CascadeEventTargetType CascadeTarget;

    /// <summary>Points collected in this instance, with the levels' multipliers.</summary>
    public int EventPoints;

    /// <summary>Number of tiers that were claimed. Their rewards may still be owed.</summary>
    public int ClaimedTiers;
}
