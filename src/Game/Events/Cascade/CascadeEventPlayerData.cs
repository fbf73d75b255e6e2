namespace Lumavale.Events;

/// <summary>How far a player has come on the ladder.</summary>
public sealed class CascadeEventPlayerData : EventPlayerData
{
    public CascadeEventTargetType CascadeTarget;

    /// <summary>Multiplied already.</summary>
    public int EventPoints;

    /// <summary>What they bring is claimed, and may still be owed.</summary>
    public int ClaimedTiers;
}
