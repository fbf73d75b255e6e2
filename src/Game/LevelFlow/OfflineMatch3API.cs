using System.Text.Json;

namespace Lumavale.LevelFlow;

/// <summary>The record of a player without a backend: it lies on this device.</summary>
public sealed class OfflineMatch3API : BaseMatch3API
{
    const string PrefsKey = "Match3Data";
    const int RememberedRequests = 50;

    /// <summary>A new player can try each booster that is held in the hand, so many times.</summary>
    const int StartBoosters = 3;

    readonly OfflinePlayerMatch3Data playerData = Load();

    public override IPlayerMatch3Data PlayerData => playerData;

    public override int GetBoosterCount(string boosterID) => playerData.Boosters.GetValueOrDefault(boosterID);

    public void AddBoosters(string boosterID, int amount)
    {
        playerData.Boosters[boosterID] = GetBoosterCount(boosterID) + amount;
        Save();
    }

    public override Task<bool> ConsumeBoosters(IReadOnlyList<string> boosterIDs, string requestID)
    {
        if (playerData.AnsweredRequests.Contains(requestID)) return Task.FromResult(true);
        if (boosterIDs.GroupBy(id => id).Any(group => GetBoosterCount(group.Key) < group.Count())) return Task.FromResult(false);
        foreach (var id in boosterIDs) playerData.Boosters[id]--;
        playerData.AnsweredRequests.Add(requestID);
        if (playerData.AnsweredRequests.Count > RememberedRequests) playerData.AnsweredRequests.RemoveAt(0);
        Save();
        return Task.FromResult(true);
    }

    public override void EndLevel(bool isWon)
    {
        if (isWon) playerData.CurrentMatch3Level++;
        playerData.CurrentMatch3LevelAttempts = isWon ? 0 : playerData.CurrentMatch3LevelAttempts + 1;
        playerData.CurrentStreak = isWon ? playerData.CurrentStreak + 1 : 0;
        Save();
    }

    void Save()
    {
        Preferences.Set(PrefsKey, JsonSerializer.Serialize(playerData));
        Preferences.Save();
    }

    static OfflinePlayerMatch3Data Load()
    {
        try
        {
            return JsonSerializer.Deserialize<OfflinePlayerMatch3Data>(Preferences.GetString(PrefsKey, "{}")) ?? new();
        }
        catch (JsonException error)
        {
            EngineLog.Exception(error, "Reading the player's match-3 record");
            return new();
        }
    }

    sealed class OfflinePlayerMatch3Data : IPlayerMatch3Data
    {
        public int CurrentMatch3Level { get; set; } = 1;
        public int CurrentMatch3LevelAttempts { get; set; }
        public int CurrentStreak { get; set; }
        public Dictionary<string, int> Boosters { get; set; } = BoosterTypes.AllBoosterTypes.ToDictionary(id => id, _ => StartBoosters);
        public bool[] BoostersUnlocked { get; set; } = [true, true, true, true];
        public List<string> AnsweredRequests { get; set; } = [];
    }
}
