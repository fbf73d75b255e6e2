namespace Lumavale.Benchmarks;

/// <summary>Reading and starting all events on a day of the race, whose pictures the very first start downloads beside the other services.</summary>
sealed class EventsAtStart : LoginAtStart
{
    public override string Name => "program: the events at the start";

    protected override string ServiceName => "QVRealtimeEventService";
}
