using Lumavale.LevelFlow;
using Lumavale.Screens.Level;

namespace Lumavale.Events;

/// <summary>The tokens that giving up a first try would cost.</summary>
public sealed class LotteryLoss : LossBlock
{
    public required UILocLabelTextMesh TokenLabel { get; set; }

    public override LossKind Kind => LossKind.Lottery;

    public override LocSubstring? TryShow()
    {
        if (RealtimeEventService.Find<LotteryEventScriptable>() is not { State: LotteryEventStates.Running } lottery) return null;
        if (LotteryEventScriptable.Match3Data.CurrentMatch3LevelAttempts > 1) return null;
        var difficulty = Service.Get<GameSpecificMatch3LevelService>().GetDifficulty(PNL_BaseMatch3Panel.CurrentLevelNumber);
        TokenLabel.Set("Lottery_TokensAdded", [LocSubstring.Number(lottery.GetTokenRewardForDifficulty(difficulty))]);
        return new LocID("Lose_LotteryTokens");
    }
}
