namespace Lumavale.Outside.Embedded;

/// <summary>The duel.</summary>
static class VersusFunctions
{
    [Function(IsCarried = true)]
    static void VersusEventStart(FunctionCall call)
    {
        if (call.Arguments.Flag("grantReward"))
        {
            int minutes = call.Arguments.Amount("eventMinutes");
            // Any item with infinite lives would do: its own time isn't used.
            if (minutes > 0) call.Inventory.GiveTime(call.Backend.Title.Item(ItemIds.InfiniteLives_30Minutes), minutes * 60.0);
        }
        Record(call).Store();
    }

    /// <summary>Pays a won duel. The record comes with the duel closed already, so there are no points to check.</summary>
    [Function(IsCarried = true)]
    static void VersusEventClaim(FunctionCall call)
    {
        var record = Record(call);
        if (record.FirstTime(record.Number("StartedCompetitions"))) call.GiveRewards("Rewards");
        record.Store();
    }

    static EventRecord Record(FunctionCall call) => new(call, "VersusEventDataKey", "VersusEventData");
}
