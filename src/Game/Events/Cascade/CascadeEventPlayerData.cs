namespace Lumavale.Events;

/// <summary>How far a player has come on the ladder.</summary>
public sealed class CascadeEventPlayerData : EventPlayerData
{
    public CascadeEventTargetType CascadeTarget;

    /// <summary>Multiplied already.</summary>
    public int EventPoints;

    /// <summary>Only the answer to a claim raises it.</summary>
    public int ClaimedTiers;
}
