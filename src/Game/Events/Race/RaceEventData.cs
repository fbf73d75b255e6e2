using Lumavale.Backend;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>The player's record of the race.</summary>
public sealed class RaceEventData : RemoteEventPlayerData, RaceEventClaim.RaceEventServerData
{
    public int RacePoints { get; set; }

    /// <summary>Colour of the pieces that count.</summary>
    public TileColour RequiredColour;

    /// <summary>The player's average when the instance started.</summary>
    public int AverageLevelsPerDay;

    /// <summary>True when the goal's flag has been pointed out.</summary>
    public bool PopupFTUESeen;

    /// <summary>True while a race runs. An instance can hold several, one after another.</summary>
    public bool HasStartedEvent;

    /// <summary>True once the player has won points in any race. After the first ones, the track opens by itself.</summary>
    public bool LifetimeSeenFirstPointsPopup;

    /// <summary>Number of prizes claimed in this instance.</summary>
    public int CurrentEventWinCount;

    /// <summary>Keyed by the schedule's id.</summary>
    public Dictionary<string, bool> HasSeenScheduleMatch3FTUE = [];

    public RaceEventAIBehaviours.SavedAIScores SavedScores = new();
}
