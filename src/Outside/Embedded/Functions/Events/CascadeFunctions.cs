namespace Lumavale.Outside.Embedded;

/// <summary>The ladder of tiers.</summary>
static class CascadeFunctions
{
    [Function]
    static void CascadeClaim(FunctionCall call)
    {
        var (record, tier) = (new EventRecord(call, "CascadeDataKey", "CascadeEventData"), call.Arguments.Amount("UnlockedTier"));
        // The rewards of several tiers come in one heap. When some are paid already, the game hears so, and asks for the others alone.
        if (record.PaidStep is { } paid && paid > record.Number("ClaimedTiers") && paid < tier) tier = paid;
        else if (record.FirstTime(tier)) call.GiveRewards("Rewards");
        record.Set("ClaimedTiers", tier);
        record.Store();
    }
}
