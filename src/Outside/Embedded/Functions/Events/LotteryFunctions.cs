namespace Lumavale.Outside.Embedded;

/// <summary>The board of hidden tiles.</summary>
static class LotteryFunctions
{
    [Function(IsCarried = true)]
    static void LotteryEventClaim(FunctionCall call)
    {
        call.GiveRewards("RewardData");
        new EventRecord(call, keyArgument: "LotteryEventDataKey", updateKey: "LotteryEventData").Store();
    }
}
