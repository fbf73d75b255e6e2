using System.Text.Json.Serialization;

namespace Lumavale.Backend;

/// <summary>What else the backend stores of a player: adverts, surveys, and the way through the levels for the dynamic difficulty.</summary>
public class SecondaryCoreData
{
    [JsonPropertyName("DAW")] public Dictionary<int, int> DailyAdWatches = [];
    [JsonPropertyName("LLT")] public long LastLoginTick = -1;
    [JsonPropertyName("FCL")] public long FirstContinueLevel = -1;
    [JsonPropertyName("LSS")] public string LastSeenSurvey = "";
    [JsonPropertyName("LSU")] public string LastSurveyUsed = "";

    /// <summary>Rises with levels won in a row; 0 is normal.</summary>
    [JsonPropertyName("D")] public int LevelDifficultyIncreaseStep;

    /// <summary>The last level was begun and not won.</summary>
    [JsonPropertyName("LML")] public bool LastMatchWasLoss;

    /// <summary>In ticks of UTC; 0: never.</summary>
    [JsonPropertyName("LMT")] public long LastMatchTimestamp;

    /// <summary>In so many levels the player gets help for nothing.</summary>
    [JsonPropertyName("DB")] public int DifficultyEasementBypassCount;

    /// <summary>And more moves.</summary>
    [JsonPropertyName("DM")] public bool DifficultyEasementGiveMoves;
}
