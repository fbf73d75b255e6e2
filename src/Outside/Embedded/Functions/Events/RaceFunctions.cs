namespace Lumavale.Outside.Embedded;

/// <summary>The race. Its record comes with the race closed already, so there are no points to check.</summary>
static class RaceFunctions
{
    [Function(IsCarried = true)]
    static void RaceEventClaim(FunctionCall call)
    {
        call.GiveRewards("Rewards");
        new EventRecord(call, "RaceEventDataKey", "RaceEventData").Store();
    }
}
