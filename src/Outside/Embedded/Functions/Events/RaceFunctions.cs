namespace Lumavale.Outside.Embedded;

/// <summary>The race. The game sends its record with the race closed already, so there are no points to check.</summary>
static class RaceFunctions
{
    [Function(IsCarried = true)]
    static void RaceEventClaim(FunctionCall call)
    {
        var record = new EventRecord(call, keyArgument: "RaceEventDataKey", updateKey: "RaceEventData");
        if (record.FirstTime(record.Number("CurrentEventWinCount"))) call.GiveRewards("Rewards");
        record.Store();
    }
}
