namespace Lumavale.Benchmarks;

/// <summary>Reads and starts all events on a day of the race. The very first start also downloads the race's pictures.</summary>
sealed class EventsAtStart : LoginAtStart
{
    public override string Name => "program: the events at the start";

    protected override string ServiceName => "QVRealtimeEventService";
}
