namespace Lumavale.Outside.Embedded;

/// <summary>The event with a ladder of tiers.</summary>
static class CascadeFunctions
{
    [Function]
    static void CascadeClaim(FunctionCall call)
    {
        call.GiveRewards("Rewards");
        new EventRecord(call, keyArgument: "CascadeDataKey", updateKey: "CascadeEventData").Store();
    }
}
