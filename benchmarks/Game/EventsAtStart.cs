namespace Lumavale.Benchmarks;

/// <summary>Reads and starts all events on a day of the race. At the very first start, the race's pictures are downloaded while other services start.</summary>
sealed class EventsAtStart : LoginAtStart
{
    public override string Name => "program: the events at the start";

    protected override string ServiceName => "QVRealtimeEventService";
}
