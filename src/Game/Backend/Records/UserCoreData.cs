using System.Text.Json.Serialization;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Meta;

namespace Lumavale.Backend;

/// <summary>The core record in use, as the levels see it. It stores nothing of its own: coins, stars and boosters are those of the signed-in player.</summary>
public sealed class UserCoreData : CoreData, IPlayerMatch3Data, IEndlessPlayerData
{
    [JsonIgnore]
    public QVLives QVLives { get; } = new();

    int IPlayerMatch3Data.CurrentMatch3Level => Match3Level;
    int IPlayerMatch3Data.CurrentMatch3LevelAttempts => Match3LevelAttempts;
    int IPlayerMatch3Data.CurrentStreak { get => WinStreak; set => WinStreak = value; }
    int IPlayerMatch3Data.CurrentTotalStreak => TotalWinStreak;
    int IPlayerMatch3Data.DifficultyIncreaseStep => ServerService.User.SecondaryCoreData.LevelDifficultyIncreaseStep;
    ControlScheme IPlayerMatch3Data.CurrentControlScheme => (ControlScheme)ControlScheme;
    Lives IPlayerMatch3Data.Lives => QVLives;
    uint IPlayerMatch3Data.SCCount => (uint)ServerService.User.Currency.Coins;
    uint IPlayerMatch3Data.MetaCurrencyCount => (uint)ServerService.User.Currency.Stars;
    bool[] IPlayerMatch3Data.BoostersUnlocked => boostersUnlocked;
    int IEndlessPlayerData.EndlessModeRound => EndlessRound;
    bool IEndlessPlayerData.InEndlessMode => IEndlessModeService.Active != null;

    IEnumerable<IPlayerBoosterItem> IPlayerMatch3Data.Boosters
    {
        get
        {
            var boosters = new OrderedDictionary<string, PlayFabPlayerBoosterItem>();
            foreach (var item in ServerService.User.Inventory?.Items ?? [])
            {
                if (ServerService.GetCatalogItem(item.ItemId) is not { } listed) continue;
                if (item.ItemClass == "infinite_powerup" && listed.UsagePeriodGroup is { } group)
                    Entry(Match3BoosterService.GetUnlimitedBoosterID(group)).UnlimitedEndDate = item.Expires ?? default;
                else if (item.ItemClass == "booster" && QVMatch3API.BoosterItemIDToType.TryGetValue(item.ItemId, out string? type))
                    Entry(type).Count = item.Count;
            }
            foreach (var booster in boosters.Values) yield return booster;

            PlayFabPlayerBoosterItem Entry(string id)
            {
                boosters.TryAdd(id, new(id));
                return boosters[id];
            }
        }
    }

    sealed class PlayFabPlayerBoosterItem(string id) : IPlayerBoosterItem
    {
        public string BoosterID => id;
        public int Count { get; set; }
        public DateTime UnlimitedEndDate { get; set; }
        public bool IsUnlimited => UnlimitedEndDate != default;
    }
}
