using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>The player's record of the duels. Times are ticks of the server's clock.</summary>
public sealed class VersusEventData : RemoteEventPlayerData, VersusEventClaim.VersusEventServerData
{
    public int VersusPoints { get; set; }

    /// <summary>The player's average when the duel started.</summary>
    public int AverageLevelsPerDay;

    /// <summary>Duels started in this instance.</summary>
    public int StartedCompetitions;

    /// <summary>True from the start until the prize is claimed or the loss seen.</summary>
    public bool HasStartedCompetition { get; set; }

    public int CompetitionLevelsCompleted;

    /// <summary>When the last duel began.</summary>
    public long CompetitionTimestamp { get; set; }

    /// <summary>When the last duel's time was up; 0 before the first.</summary>
    public long CooldownTimestamp;

    bool VersusEventClaim.VersusEventServerData.EventIsActive => EventIsActive;
}
