using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>How far a player has come in the competition.</summary>
public sealed class PartyQuestPlayerData : EventPlayerData, PartyQuestClaim.PartyQuestEventData
{
    /// <summary>Always 0.</summary>
    public int EventPoints { get; set; }

    public bool CompetitionActive { get; set; }

    /// <summary>Only the backend's answer sets it.</summary>
    public bool ClaimedReward { get; set; }

    /// <summary>Number of stages cleared.</summary>
    public int Stage { get; set; }

    public string CompetitionEndTime { get; set; } = "";

    /// <summary>Players left, with this one.</summary>
    public int CompetitionRemainingPlayers { get; set; } = 100;

    /// <summary>True when the competition uses the tables for new players.</summary>
    public bool NewPlayerSegment { get; set; }
}
