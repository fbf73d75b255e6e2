namespace Lumavale.Events;

/// <summary>What the duel tells analytics.</summary>
public sealed partial class VersusEventScriptable : IRealtimeEventAnalytics
{
    const string Currency = "1v1_points";

    public string EventId => "1v1";

    public bool IncludeAnalytics => Data.EventIsActive;

    public object GetEventWallet(object? gainContext) => new EventWallet(Currency, Data.VersusPoints, 0);

    public Dictionary<string, int> GetEventItems() => [];

    public object GetEventSummary() => new EventSummary($"{EventId}_{Data.EventRepeatID}", IsAIWinning ? 2 : 1);

    public object GetEventTimers()
    {
        if (!Data.EventIsActive) return default(EventTimers);
        var cooldown = IsOnCooldown ? CooldownTimeRemaining : TimeSpan.Zero;
        return new EventTimers(Data.EventEndDateTime, CurrentCompetitionTimeRemaining, cooldown);
    }

    public Dictionary<string, object> GetEventTuning() =>
        new() { ["segment"] = Array.IndexOf(segmentInfos, CurrentSegmentInfo) + 1, ["repeat"] = Data.StartedCompetitions };
}
