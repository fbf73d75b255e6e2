namespace Lumavale.Outside.Embedded;

/// <summary>The ladder of tiers.</summary>
static class CascadeFunctions
{
    [Function]
    static void CascadeClaim(FunctionCall call)
    {
        var (record, tier) = (new EventRecord(call, "CascadeDataKey", "CascadeEventData"), call.Arguments.Amount("UnlockedTier"));
        if (record.FirstTime(tier)) call.GiveRewards("Rewards");
        record.Set("ClaimedTiers", tier);
        record.Store();
    }
}
