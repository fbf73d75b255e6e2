using Lumavale.Backend;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>The player's record of the race.</summary>
public sealed class RaceEventData : RemoteEventPlayerData, RaceEventClaim.RaceEventServerData
{
    public int RacePoints { get; set; }

    public TileColour RequiredColour;

    /// <summary>As it was when the instance started.</summary>
    public int AverageLevelsPerDay;

    /// <summary>The goal's flag has been pointed out.</summary>
    public bool PopupFTUESeen;

    /// <summary>Of the current race, not of the instance.</summary>
    public bool HasStartedEvent;

    public bool LifetimeSeenFirstPointsPopup;

    /// <summary>The places that were claimed in this instance.</summary>
    public int CurrentEventWinCount;

    /// <summary>By the schedule's id.</summary>
    public Dictionary<string, bool> HasSeenScheduleMatch3FTUE = [];

    public RaceEventAIBehaviours.SavedAIScores SavedScores = new();
}
