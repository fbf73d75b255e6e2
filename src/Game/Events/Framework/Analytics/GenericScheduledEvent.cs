using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>An event that reports the transactions it hears of on the bus, each together with the event's present state.</summary>
public abstract class GenericScheduledEvent<TPlayerData, TSchedule> : RealtimeEventScriptable<TPlayerData, TSchedule>, IRealtimeEventAnalytics
    where TPlayerData : EventPlayerData, new()
    where TSchedule : EventSchedule
{
    public bool RecordGenericEventAnalytics { get; set; }

    public abstract string EventId { get; }

    /// <summary>True to add the event's blocks to all reports, not only to those of its transactions.</summary>
    public abstract bool IncludeAnalytics { get; }

    public abstract string EventType { get; }

    public abstract string TokenType { get; }

    public abstract bool IsUnlocked { get; }

    public abstract bool IsRunning { get; }

    public abstract object? GetEventWallet(object? gainContext);

    public abstract Dictionary<string, int>? GetEventItems();

    public object? GetEventSummary() => new EventSummary($"{EventId}_{EventType}_{PlayerEventData.EventRepeatID}", pos: 0);

    public object? GetEventTimers() =>
        new EventTimers(PlayerEventData.EventEndDateTime, PlayerEventData.EventEndDateTime - PlayerEventData.EventStartDateTime, cooldown: TimeSpan.Zero);

    public Dictionary<string, object>? GetEventTuning() => null;

    public override Task InitializeEventAsync()
    {
        if (RecordGenericEventAnalytics) RegisterAnalyticEventListeners();
        return Task.CompletedTask;
    }

    void RegisterAnalyticEventListeners()
    {
        EventManager.Listen<OnGenericEventTransactionMade>((_, made) => RecordAnalyticEvent_OnTransactionMade(made));
        EventManager.Listen<OnGenericEventIAPTransactionMade>((_, bought) => RecordAnalyticEvent_OnIAPTransactionMade(bought));
    }

    void RecordAnalyticEvent_OnIAPTransactionMade(OnGenericEventIAPTransactionMade bought) => RecordAnalyticEvent_OnTransactionMade(new(
        bought.Source, Name: bought.Source, IsSink: false, TransactionKind.PURCHASE, bought.Product,
        new AnalyticsProduct(new AnalyticsRealCurrency("USD", bought.RealMoneyCost))));

    void RecordAnalyticEvent_OnTransactionMade(OnGenericEventTransactionMade made)
    {
        if (!IsUnlocked || !IsRunning) return;
        Service.TryGet<IQVAnalyticsService>()?.RecordTransaction(
            made.Source, made.Name, made.IsSink, made.Type, made.RecievedProduct, made.SpentProduct,
            extraParameters: ((IRealtimeEventAnalytics)this).OwnBlocks());
    }
}
