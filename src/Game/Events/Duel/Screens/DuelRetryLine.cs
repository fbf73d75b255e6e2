using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>On the card of a level that was given up: what the next attempt is still worth in the duel.</summary>
public sealed class DuelRetryLine : Component
{
    public required DuelStake stake;
    public required UILocLabelBase attemptLabel;

    protected override void OnEnable()
    {
        int attempts = Service.Get<GameSpecificMatch3Service>().Match3Api.PlayerData.CurrentMatch3LevelAttempts;
        attemptLabel.Object.SetActive(stake.TryShow(Match3LevelDifficulty.normal, attempts) && attempts is 1 or 2);
        attemptLabel.Set(attempts == 1 ? "Duel_SecondTry" : "Duel_ThirdTry");
    }
}
