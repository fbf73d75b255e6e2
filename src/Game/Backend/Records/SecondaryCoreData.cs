using System.Text.Json.Serialization;

namespace Lumavale.Backend;

/// <summary>The rest of what the backend stores for a player: adverts, surveys, and the way through the levels for the dynamic difficulty.</summary>
public class SecondaryCoreData
{
    /// <summary>How often the player has watched an advert today, by the number of its placement.</summary>
    [JsonPropertyName("DAW")] public Dictionary<int, int> DailyAdWatches = [];

    [JsonPropertyName("LLT")] public long LastLoginTick = -1;
    [JsonPropertyName("FCL")] public long FirstContinueLevel = -1;
    [JsonPropertyName("LSS")] public string LastSeenSurvey = "";
    [JsonPropertyName("LSU")] public string LastSurveyUsed = "";

    /// <summary>Rises with levels won in a row; 0 is normal.</summary>
    [JsonPropertyName("D")] public int LevelDifficultyIncreaseStep;

    /// <summary>True when the last level was begun and not won.</summary>
    [JsonPropertyName("LML")] public bool LastMatchWasLoss;

    /// <summary>In ticks of UTC; 0 for never.</summary>
    [JsonPropertyName("LMT")] public long LastMatchTimestamp;

    /// <summary>The number of coming levels in which the player gets free help.</summary>
    [JsonPropertyName("DB")] public int DifficultyEasementBypassCount;

    /// <summary>True when this help also gives more moves.</summary>
    [JsonPropertyName("DM")] public bool DifficultyEasementGiveMoves;
}
