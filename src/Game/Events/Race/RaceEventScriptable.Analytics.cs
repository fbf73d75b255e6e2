using Lumavale.LevelFlow;

namespace Lumavale.Events;

/// <summary>What the race tells analytics.</summary>
public sealed partial class RaceEventScriptable : IRealtimeEventAnalytics
{
    internal const string Currency = "race_points";

    public string EventId => "race";

    public bool IncludeAnalytics => Data.EventIsActive;

    public object GetEventWallet(object? gainContext) =>
        new EventWallet(Currency, Data.RacePoints, gainContext is Match3CompleteLevelData ? match3Observer?.LastLevelGained ?? 0 : 0);

    public Dictionary<string, int> GetEventItems() => [];

    public object GetEventSummary() => new EventSummary($"{EventId}_{Data.StartedScheduleID}_{Data.EventRepeatID}", aiBehaviour.GetPlayerRanking() + 1);

    public object GetEventTimers() => new EventTimers(Data.EventEndDateTime, Data.EventEndDateTime - Data.EventStartDateTime, TimeSpan.Zero);

    public Dictionary<string, object> GetEventTuning() => new() { ["segment"] = Array.IndexOf(segments, GetSegment()) + 1, ["goal"] = CurrentGoal };
}
