using System.Diagnostics;
using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.Events;

/// <summary>
/// The game's timed events: it finds each <c>events/NAME/event</c>, keeps the records with the backend, goes by the server's clock, and refreshes the events
/// whenever the player comes to the hub. It knows none of them by name.
/// </summary>
[DependsOn(typeof(ServerService), typeof(GameSpecificMatch3Service), typeof(DeltaConfigService))]
public sealed partial class QVRealtimeEventService : RealtimeEventService, IServiceAsync
{
    /// <summary>Longest time for which the game's start waits for the events' downloads. They go on after it.</summary>
    const float SecondsForDownloads = 3;

    public override DateTime CurrentUTCDateTime => ServerService.Server.ServerTimeUTCNow;

    public IAsyncRealtimeEventSaver AsyncEventSaver =>
        EventSaver as IAsyncRealtimeEventSaver ?? throw new InvalidOperationException("Event saver doesn't support async!");

    public static IEnumerable<BaseRealtimeEvent> AuthoredEvents => Assets.LoadAllCalled<BaseRealtimeEvent>("event");

    IEnumerable<IRefreshableRealtimeEvent> Refreshable => eventScriptables.Where(liveEvent => liveEvent.EventEnabled).OfType<IRefreshableRealtimeEvent>();

    public async Task InitEssentials()
    {
        if (Match3TestLevel.IsInTestLevel) return;
        var recorder = new StartupStepRecorder("Service Initialization Essentials", nameof(QVRealtimeEventService));
        if (eventScriptables.Length == 0) eventScriptables = [.. AuthoredEvents.OrderBy(liveEvent => liveEvent.Order)];
        EventSaver = new RealtimeEventSaverPlayFab();
        foreach (var liveEvent in eventScriptables)
        {
            Service.Get<DeltaConfigService>().ApplyConfig(liveEvent.Name, liveEvent);
            liveEvent.OnEventStarted += RefreshInterface;
            liveEvent.OnEventEnded += RefreshInterface;
            User.CustomLiveUpdateCallbacks[RealtimeEventSaverPlayFab.GetEventKey(liveEvent.EventID)] = value => LiveUpdateData(liveEvent.EventID, value);
        }
        Init();

        var initialising = Task.WhenAll(eventScriptables.Select(liveEvent => liveEvent.InitializeEventAsync()));
        double end = Time.UnscaledNow + SecondsForDownloads;
        while (!initialising.IsCompleted && Time.UnscaledNow < end) await Wait.NextFrame();
        initialising.Forget("Initialising the events");

        ServerService.OnReFetch += Refetch;
        GameFSM.FSM.OnStateEntered += _ => RefreshUIGroup();
        EventManager.Listen<LevelWonEventLate>(PushSaves);
        QVAnalyticsService.OnFillDefaultParameters += FillAnalytics;
        RefreshUIGroup();
        recorder.SendComplete();
    }

    public Task InitFinal()
    {
        EventManager.Listen<NotificationEvents.NotificationBuilderRequest>((_, request) =>
        {
            var reminders = eventScriptables.Where(liveEvent => liveEvent.EventEnabled).SelectMany(liveEvent => liveEvent.Reminders());
            foreach (var (id, utc, text) in reminders.Where(reminder => reminder.Utc > CurrentUTCDateTime)) request.Add(id, utc.ToLocalTime(), text);
        });
        LatePrizes.PresentWaiting().Forget("Presenting what came before the game was closed");
        return Task.CompletedTask;
    }

    /// <summary>Claims what the events owe and refreshes them; true when one has taken the screen.</summary>
    public async Task<bool> HandleEvents()
    {
        foreach (var liveEvent in Refreshable) liveEvent.BeforeClaims();
        var claims = ClaimRewards();
        await EachInTurn(liveEvent => liveEvent.WhileClaiming());
        await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, claims);
        return await RefreshEvents();
    }

    public Task ClaimRewards() => EachInTurn(liveEvent => liveEvent.ClaimRewards(), "Gift_Late");

    /// <summary>Stops at the first event that takes the screen.</summary>
    public Task<bool> RefreshEvents() => UntilOneActs(liveEvent => liveEvent.RefreshEvent());

    public Task<bool> RefreshEventsLate() => UntilOneActs(liveEvent => liveEvent.RefreshEventLate());

    public Task SaveBatchedItems() => EventSaver.PushBatchedSaves();

    public Task WaitForEventSave() => AsyncEventSaver.WaitForSave();

    public bool AnyEventsFTUEIncomplete() => eventScriptables.Any(liveEvent => liveEvent.HasIncompleteFTUE);

    public void RefreshUIGroup()
    {
        foreach (var liveEvent in eventScriptables) liveEvent.RefreshUIGroup();
    }

    public Task Refetch()
    {
        Init();
        RefreshUIGroup();
        return Task.CompletedTask;
    }

    /// <summary>Sets every member of the event's record to what the value says; where it says nothing, to what a new record has.</summary>
    public void LiveUpdateData(string eventId, JsonNode? value)
    {
        if (value is not JsonObject patch) return;
        var liveEvent = GetEventScriptable(eventId);
        var whole = JsonHelper.ToNode(liveEvent.CreateEmptyPlayerData())!.AsObject();
        JsonHelper.ApplyPatch(whole, patch);
        JsonHelper.Populate(whole, liveEvent.PlayerEventData);
    }

    protected override void OnCreate()
    {
        if (!Match3TestLevel.IsInTestLevel) ServiceProvider.OnInitialised<ServerService>(_ => Prefetch());
    }

    /// <summary>Starts the day's downloads while the other services start. A download that fails is tried again when its event asks for it.</summary>
    static void Prefetch()
    {
        var watch = Stopwatch.StartNew();
        // Otherwise the first save would hold up its frame.
        JsonHelper.Prepare(
            typeof(EventPlayerData), typeof(EventSummary), typeof(EventTimers), typeof(EventWallet),
            typeof(Dictionary<string, int>), typeof(Dictionary<string, object>));
        foreach (var liveEvent in AuthoredEvents.Where(liveEvent => liveEvent.EventEnabled)) liveEvent.Prefetch().Forget("Prefetching an event");
        EngineLog.Info($"Events@ {nameof(QVRealtimeEventService)} Prefetch took {watch.ElapsedMilliseconds} ms");
    }

    [FSMContructor]
    static void JoinTheHub(StateMachineConstructor root)
    {
        FSM_HubWorld.AddPopupStep(HubPopupStep.LiveEvents, _ => ThenSave(service => service.HandleEvents()));
        FSM_HubWorld.AddPopupStep(HubPopupStep.LateLiveEvents, _ => ThenSave(service => service.RefreshEventsLate()));
        FSM_HubWorld.KeepCoins(() => LatePrizes.Coins);

        static async Task<bool> ThenSave(Func<QVRealtimeEventService, Task<bool>> step)
        {
            if (Instance is not QVRealtimeEventService service) return false;
            try { return await step(service); }
            finally
            {
                service.PushSaves();
                RefreshHub();
            }
        }
    }

    static void RefreshHub()
    {
        if (FSM_HubWorld.InHub) FSM_HubWorld.MainMenuPanel.RefreshWidgets();
    }

    void RefreshInterface()
    {
        RefreshUIGroup();
        RefreshHub();
    }

    void PushSaves() => SaveBatchedItems().Forget("Saving the events");

    /// <summary>Gives the events their turns until one answers true. An event that fails only loses its own turn.</summary>
    /// <param name="says">What the player is told when an event fails.</param>
    async Task<bool> UntilOneActs(Func<IRefreshableRealtimeEvent, Task<bool>> turn, string says = "Hub_Failed")
    {
        foreach (var liveEvent in Refreshable)
        {
            try
            {
                if (await turn(liveEvent)) return true;
            }
            catch (Exception error) { FSM_HubWorld.TellFailure(error, $"The turn of {liveEvent}", says).Forget(Name); }
        }
        return false;
    }

    Task EachInTurn(Func<IRefreshableRealtimeEvent, Task> turn, string says = "Hub_Failed") => UntilOneActs(async liveEvent =>
    {
        await turn(liveEvent);
        return false;
    }, says);

    void FillAnalytics(Dictionary<string, object?> parameters, object? context)
    {
        foreach (var liveEvent in eventScriptables) liveEvent.FillAnalytics(parameters);
        if (!AnalyticsParameterNames.EventBlocks.Any(parameters.IsRequested)) return;
        Dictionary<string, object> wallet = [], summary = [], items = [], timers = [], tuning = [];
        foreach (var source in eventScriptables.OfType<IRealtimeEventAnalytics>().Where(source => source.IncludeAnalytics))
        {
            (Dictionary<string, object> Map, object? Block)[] blocks =
            [
                (items, source.GetEventItems()), (summary, source.GetEventSummary()), (timers, source.GetEventTimers()),
                (wallet, source.GetEventWallet(context)), (tuning, source.GetEventTuning()),
            ];
            foreach (var (map, block) in blocks)
                if (block != null) map[source.EventId] = block;
            source.SetupEventDataCustom(wallet, summary, items, timers, tuning, context);
        }
        foreach (var (name, map) in AnalyticsParameterNames.EventBlocks.Zip([summary, tuning, timers, wallet, items]))
            parameters.Offer(name, CoreAnalyticsEvents.Json(map));
    }
}
