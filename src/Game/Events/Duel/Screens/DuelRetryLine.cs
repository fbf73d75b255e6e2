using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>On the card of a level that was given up: what the next attempt is still worth in the duel, counted as on a normal level.</summary>
public sealed class DuelRetryLine : Component
{
    public required DuelStake Stake { get; set; }
    public required UILocLabelBase AttemptLabel { get; set; }

    protected override void OnEnable()
    {
        int attempts = Service.Get<GameSpecificMatch3Service>().Match3Api.PlayerData.CurrentMatch3LevelAttempts;
        AttemptLabel.Object.SetActive(Stake.TryShow(Match3LevelDifficulty.normal, attempts) && attempts is 1 or 2);
        AttemptLabel.Set(attempts == 1 ? "Duel_SecondTry" : "Duel_ThirdTry");
    }
}
