using System.Text.Json;

namespace Lumavale.Outside.Embedded;

/// <summary>The part of the player's progress that functions read or write. All other members of the JSON stay as they are.</summary>
public sealed class CoreRecord(JsonObject json) : Fields(json)
{
    public const string Key = "CoreData";

    internal const string Defaults = """
        {
          "ControlScheme": 0, "WeddingId": 0, "WN": "", "d": 0, "CompletedTasks": [], "CompletedFTUEs": "", "SaveVersion": 1,
          "TotalCoinsEarned": 0, "TotalCoinsPurchased": 0, "TotalStarsEarned": 0, "TotalCoinTokensEarned": 0, "TotalCoinTokensPurchased": 0,
          "TotalRMSpend": 0, "HighestRMSpend": 0, "LastFivePurchasePrices": [0, 0, 0, 0, 0], "LastPurchaseTimeStamp": 0, "PlayerStoreSegment": 0,
          "PlayTime": 0, "Match3Level": 1, "A": 0, "WinStreak": 0, "TWS": 0, "AvgLevels": 0, "ComplLevels": 0, "ComplDate": null,
          "Lives": { "rechargeTimeStamps": [], "extraLives": 0 }, "boostersUnlocked": [false, false, false, false], "consent": false,
          "eStat": -1, "ePrev": -1, "eRound": -1
        }
        """;

    /// <summary>Members that the game may write. A save changes no others, so a late save can't undo what only functions count.</summary>
    internal static readonly string[] SavedByGame =
    [
        "ControlScheme", "d", "CompletedFTUEs", "SaveVersion", "LastFivePurchasePrices", "LastPurchaseTimeStamp", "PlayerStoreSegment", "PlayTime", "consent",
        "A", "WinStreak", "TWS", "Lives", "Match3Level", "WeddingId", "WN", "CompletedTasks",
    ];

    /// <summary>The boosters that have a flag, in the order of the flags.</summary>
    public static readonly string[] FlaggedBoosters = ["booster_hammer", "booster_glove", "booster_fireworks", "booster_arrow"];

    public int Level { get => Number("Match3Level"); set => Json["Match3Level"] = value; }
    public int Attempts { get => Number("A"); set => Json["A"] = value; }
    public int WinStreak { get => Number("WinStreak"); set => Json["WinStreak"] = value; }
    // This also counts the levels won in a row before the win streak was unlocked.
    public int TotalWinStreak { get => Number("TWS"); set => Json["TWS"] = value; }
    public float LevelsPerDay { get => Fraction("AvgLevels"); set => Json["AvgLevels"] = value; }
    public int LevelsWon { get => Number("ComplLevels"); set => Json["ComplLevels"] = value; }
    public string DayOfLastWin { get => Text("ComplDate"); set => Json["ComplDate"] = value; }
    public int WeddingId { get => Number("WeddingId"); set => Json["WeddingId"] = value; }
    public string WeddingName { get => Text("WN"); set => Json["WN"] = value; }
    public string CompletedFTUEs { get => Text("CompletedFTUEs"); set => Json["CompletedFTUEs"] = value; }
    // Both are cents of real money.
    public int TotalRMSpend { get => Number("TotalRMSpend"); set => Json["TotalRMSpend"] = value; }
    public int HighestRMSpend { get => Number("HighestRMSpend"); set => Json["HighestRMSpend"] = value; }
    // Version and round are -1 while the player is not in the endless mode.
    public int EndlessVersion { get => Number("eStat"); set => Json["eStat"] = value; }
    public int PreviousEndlessVersion { get => Number("ePrev"); set => Json["ePrev"] = value; }
    public int EndlessRound { get => Number("eRound"); set => Json["eRound"] = value; }

    public List<long> CompletedTasks { get => Numbers("CompletedTasks"); set => Json["CompletedTasks"] = ListOf(value); }

    /// <summary>When each lost life comes back, in Unix seconds, earliest first.</summary>
    public List<long> LifeStamps { get => Object("Lives").Numbers("rechargeTimeStamps"); set => Json["Lives"]!["rechargeTimeStamps"] = ListOf(value); }

    public int ExtraLives { get => Object("Lives").Number("extraLives"); set => Json["Lives"]!["extraLives"] = value; }

    /// <summary>Sets the booster's flag; false if it was set already. Always true for a booster without a flag.</summary>
    public bool Unlock(string itemId)
    {
        var flags = List("boostersUnlocked");
        int index = Array.IndexOf(FlaggedBoosters, itemId);
        if (index < 0) return true;
        while (flags.Count <= index) flags.Add((JsonNode)false);
        bool wasLocked = flags[index]?.GetValueKind() != JsonValueKind.True;
        flags[index] = true;
        return wasLocked;
    }

    /// <summary>When each life that is still lost comes back, as in <see cref="LifeStamps"/>.</summary>
    public List<long> LivesAway(DateTime now) => LifeStamps.FindAll(stamp => stamp > new DateTimeOffset(now).ToUnixTimeSeconds());

    /// <summary>Gives back up to <paramref name="lives"/> lost lives, first those that would come back last. Returns how many it gave.</summary>
    public int Recharge(int lives, DateTime now)
    {
        var away = LivesAway(now);
        int back = Math.Min(lives, away.Count);
        LifeStamps = away[..^back];
        return back;
    }

    /// <summary>Begins a wedding. The name stays empty until the first task, or the game would take the record for another venue's.</summary>
    public void BeginWedding(int id)
    {
        WeddingId = id;
        WeddingName = "";
        CompletedTasks = [];
    }

    /// <summary>
    /// Merges this save from the game with the stored record. The game may have sent the save before it heard of the last win. So a save never takes back
    /// levels or weddings, and its attempts, streaks and lives count only if the game knew of that win, in a level or an endless round. Completed tasks are
    /// dropped only if the save names another venue, as it does when the order of the venues has changed.
    /// </summary>
    internal JsonObject KeepProgressOf(CoreRecord stored)
    {
        if (Level < stored.Level || LevelsWon < stored.LevelsWon)
            foreach (string name in (string[])["Match3Level", "A", "WinStreak", "TWS", "Lives"]) Json[name] = stored.Json[name]?.DeepClone();
        if (WeddingId < stored.WeddingId) BeginWedding(stored.WeddingId);
        if (WeddingId == stored.WeddingId && (WeddingName == "" || WeddingName == stored.WeddingName))
        {
            WeddingName = stored.WeddingName;
            CompletedTasks = [.. stored.CompletedTasks.Union(CompletedTasks)];
        }
        return Json;
    }

    static JsonArray ListOf(List<long> numbers) => new([.. numbers.Select(number => (JsonNode)number)]);
}
