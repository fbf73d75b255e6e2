using System.Text.Json.Serialization;

namespace Lumavale.Backend;

/// <summary>The player's progress as the backend stores it. The game and the backend's functions both write it; the JSON names are the stored format.</summary>
public class CoreData
{
    public const int SaveDataVersion = 1;

    public int ControlScheme;
    public int WeddingId;
    [JsonPropertyName("WN")] public string WeddingName = ""; // The venue's id; empty until the wedding's first task.

    /// <summary>2 once the player has been a developer.</summary>
    [JsonPropertyName("d")] public int HasBeenDev;

    public List<int> CompletedTasks = [];
    public string CompletedFTUEs = ""; // A "1" stands at the index of each finished FTUE section.
    public int SaveVersion = SaveDataVersion;

    /// <summary>Nothing counts these five totals yet.</summary>
    public int TotalCoinsEarned;
    public int TotalCoinsPurchased;
    public int TotalStarsEarned;
    public int TotalCoinTokensEarned;
    public int TotalCoinTokensPurchased;

    /// <summary>Real money, in cents: all purchases together, the largest one, and the last five.</summary>
    public int TotalRMSpend;
    public int HighestRMSpend;
    public int[] LastFivePurchasePrices = new int[5];

    /// <summary>In Unix seconds.</summary>
    public long LastPurchaseTimeStamp;

    public int PlayerStoreSegment;

    /// <summary>In seconds.</summary>
    public float PlayTime;

    public int Match3Level = 1;
    [JsonPropertyName("A")] public int Match3LevelAttempts;

    /// <summary>Levels won in a row since the win streak was unlocked; <see cref="TotalWinStreak"/> also counts those before.</summary>
    public int WinStreak;

    [JsonPropertyName("TWS")] public int TotalWinStreak;

    /// <summary>Levels won a day.</summary>
    public float AvgLevels;

    /// <summary>Number of levels ever won, and the day of the last win.</summary>
    public int ComplLevels;
    public string? ComplDate;

    public PlayerData.Lives Lives = new();
    public bool[] boostersUnlocked = new bool[4];
    [JsonPropertyName("consent")] public bool Consent;
    [JsonPropertyName("eStat")] public int EndlessStatVersion = -1;
    [JsonPropertyName("ePrev")] public int EndlessPreviousStatVersion = -1; // A claim moves EndlessStatVersion here.
    [JsonPropertyName("eRound")] public int EndlessRound = -1;

    [JsonIgnore]
    public bool IsNewData => Match3Level == 1 && PlayTime == 0;
}
