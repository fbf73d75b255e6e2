using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>The tokens for a win at the first try, on the card before a level and on its banner.</summary>
public sealed class LotteryStake : Component, IAttemptStake
{
    public required UILocLabelTextMesh TokenLabel { get; set; }

    public bool TryShow(Match3LevelDifficulty difficulty, int attempts)
    {
        var lottery = RealtimeEventService.Find<LotteryEventScriptable>();
        Object.SetActive(attempts == 0 && lottery is { State: LotteryEventStates.Running });
        if (Object.ActiveSelf) TokenLabel.Set("Lottery_TokensAdded", [LocSubstring.Number(lottery!.GetTokenRewardForDifficulty(difficulty))]);
        return Object.ActiveSelf;
    }
}
