using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.Consent;

namespace Lumavale.Services;

/// <summary>
/// The one door for analytics: it asks for consent while the game starts, fills every event with the parameters that the features offer, and
/// holds back what comes too early. Much is static, for those who report before any service exists.
/// </summary>
[DependsOn(typeof(ServerService), typeof(UIPanelService), typeof(LaunchAllExternalToolsService))]
public sealed partial class QVAnalyticsService : IQVAnalyticsService, IServiceAsync
{
    public const string Missing = "NULL";

    const string AgreedInAdvanceKey = "Consent.AgreedInAdvance";
    const float SecondsForInstanceId = 2;

    static readonly Dictionary<string, Func<object?>> existingAutofillGetters = [];
    static readonly Queue<(string Name, Dictionary<string, object?> Parameters, bool IgnoreDefault, object? Context)> eventQueue = [];
    static readonly List<string> keysCache = new(50);

    string? qonversionId;
    Task? askingForQonversionId;
    bool essentialsInitialized;

    /// <summary>Raised for each event, so that every feature can write what it knows into the parameters. The second value is the event's context.</summary>
    public static event Action<Dictionary<string, object?>, object?>? OnFillDefaultParameters;

    public static bool AnalyticsEnabled => !Match3TestLevel.IsInTestLevel;

    public static string AnalyticsUserID => Reporting.Analytics.UserId;

    /// <summary>False only when analytics has given this installation no id of its own. It doesn't tell whether the player has agreed.</summary>
    public static bool HasConsent => Service.TryGet<QVAnalyticsService>() == null || AnalyticsUserID != AnalyticsManager.DEFAULT_ADVERTISING_ID;

    public static string? FirebaseInstanceID { get; private set; }

    public string EssentialsLoadingMessage => "Loading Analytics";

    public async Task InitEssentials()
    {
        var recorder = new StartupStepRecorder("Service Initialization Essentials", nameof(QVAnalyticsService));
        if (!AnalyticsEnabled) return;
        GetQonversionID(); // begins to ask for it
        await ReadInstanceId().EndsWithin(SecondsForInstanceId);
        await AskForConsent();
        Reporting.AppPlatform.SetCrashMetadata("user", CoreAnalyticsEvents.PlayerId ?? Missing);
        FirebaseAdRevenueTracking();
        essentialsInitialized = true;
        while (eventQueue.TryDequeue(out var queued)) FireEventStatic(queued.Name, queued.Parameters, logging: false, queued.IgnoreDefault, queued.Context);
        recorder.SendComplete();
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>Gives every consent without asking, for a run whose data is thrown away, such as a test.</summary>
    [NotPatchable]
    public static void AgreeInAdvance()
    {
        Preferences.Set(AgreedInAdvanceKey, 1);
        ConsentPlatform.Answer(new ConsentChoice(Statistics: true, PersonalAdverts: true));
    }

    public async Task AskForConsent()
    {
        if (!AnalyticsEnabled) return;
        bool isNew = !ServerService.User.CoreData.Consent && !Preferences.Has(AgreedInAdvanceKey);
        if (isNew) await Service.Get<UIPanelService>().Show(new PanelID("ConsentPopup")).WaitClosed(); // closing it means agreeing
        Reporting.Analytics.StartDataCollection();
        if (!isNew) return;
        UIButtonClickedEvent.Fire(this, "ConsentScreen", "Play", screenType: "FTUE");
        EngineLog.Info("Analytics consent given");
        ServerService.User.CoreData.Consent = true;
        ServerService.User.SaveInBackground("Consent Given");
    }

    public void FireEvent(string eventName, Dictionary<string, object?> parameters, bool logging = false, object? eventContext = null) =>
        FireEventStatic(eventName, parameters, eventContext: eventContext);

    /// <summary>Sends an event at once. <see cref="IAnalytics"/> drops it if the player hasn't agreed yet.</summary>
    /// <param name="logging">Changes nothing.</param>
    public static void FireEventStatic(
        string eventName, Dictionary<string, object?> parameters, bool logging = false, bool ignoreDefault = false, object? eventContext = null)
    {
        if (!AnalyticsEnabled || !HasConsent) return;
        if (!ignoreDefault)
            foreach (var fill in Delegate.EnumerateInvocationList(OnFillDefaultParameters)) Guarded(() => fill(parameters, eventContext));
        ProcessAutofillParameters(parameters);
        Reporting.Analytics.CustomData(eventName, parameters);
    }

    /// <summary>Sends an event once the service has started.</summary>
    public static void FireEventQueued(
        string eventName, Dictionary<string, object?> parameters, bool logging = false, bool ignoreDefault = false, object? eventContext = null)
    {
        if (!AnalyticsEnabled) return;
        if (Service.TryGet<QVAnalyticsService>() is { essentialsInitialized: true })
            FireEventStatic(eventName, parameters, logging, ignoreDefault, eventContext);
        else eventQueue.Enqueue((eventName, parameters, ignoreDefault, eventContext));
    }

    public static void AddAutofillGetter(string parameterName, Func<object?> getter) => existingAutofillGetters[parameterName] = getter;

    /// <summary>Asks the getters for what is still requested, and leaves out what nobody knows.</summary>
    public static void ProcessAutofillParameters(Dictionary<string, object?> parameters)
    {
        keysCache.Clear();
        keysCache.AddRange(parameters.Keys);
        foreach (string key in keysCache)
        {
            if (!parameters.IsRequested(key)) continue;
            parameters.Remove(key);
            if (!existingAutofillGetters.TryGetValue(key, out var getter)) continue;
            Guarded(() =>
            {
                if (getter() is { } value) parameters[key] = value;
            });
        }
    }

    public void FireAdjustEvent(string token) => Reporting.Attribution.TrackEvent(token);

    public void FireFacebookEvent(string eventName) => Reporting.Social.LogAppEvent(eventName, new Dictionary<string, object?> { ["fb_success"] = true });

    public void FireFirebaseEvent(string eventName) => Reporting.AppPlatform.LogEvent(eventName);

    /// <summary>The id comes with a later answer; until then it is <see cref="Missing"/>.</summary>
    public string GetQonversionID()
    {
        if (qonversionId == null && askingForQonversionId is not { IsCompleted: false }) askingForQonversionId = Ask();
        return qonversionId ?? Missing;

        async Task Ask() => qonversionId = await Reporting.Subscriptions.GetUserId();
    }

    public string GetAdjustID() => Reporting.Attribution.Id ?? Missing;

    static Task ReadInstanceId() =>
        Guard.RunAsync(async () => FirebaseInstanceID = await Reporting.AppPlatform.GetInstanceId(), "Reading the app platform's instance id");

    /// <summary>An event is worth sending even if a part of it can't be found out.</summary>
    static void Guarded(Action fill) => Guard.Run(fill, "Filling in an analytics event");

    /// <summary>Unhooks and forgets what an earlier start of the game has left.</summary>
    [BeforeFirstScene]
    static void HookEvents()
    {
        OnFillDefaultParameters = null;
        FirebaseInstanceID = null;
        existingAutofillGetters.Clear();
        eventQueue.Clear();
    }
}
