using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>The five blocks in which an event describes itself to analytics; each may be absent.</summary>
public interface IRealtimeEventAnalytics
{
    string EventId { get; }

    bool IncludeAnalytics { get; }

    /// <summary>Adds more blocks, for an event that needs more than one of a kind.</summary>
    void SetupEventDataCustom(
        Dictionary<string, object> wallet, Dictionary<string, object> summary, Dictionary<string, object> items, Dictionary<string, object> timers,
        Dictionary<string, object> tuning, object? gainContext)
    { }

    /// <param name="gainContext">What the analytics event is about, such as the end of a level.</param>
    object? GetEventWallet(object? gainContext);

    Dictionary<string, int>? GetEventItems();

    object? GetEventSummary();

    object? GetEventTimers();

    Dictionary<string, object>? GetEventTuning();

    Dictionary<string, object> WrapEventAnalytics(object value) => new() { [EventId] = value };

    string SerializeEventAnalyticsSingle(object? value) => value == null ? "{}" : CoreAnalyticsEvents.Json(WrapEventAnalytics(value));

    /// <summary>This event's blocks alone, as the parameters of a transaction.</summary>
    Dictionary<string, object?> OwnBlocks() => AnalyticsParameterNames.EventBlocks
        .Zip([GetEventSummary(), GetEventTuning(), GetEventTimers(), GetEventWallet(null), GetEventItems()])
        .ToDictionary(pair => pair.First, object? (pair) => SerializeEventAnalyticsSingle(pair.Second));
}
