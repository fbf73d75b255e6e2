/*
 * Times sessions and notes focus, pause and quitting for crash reports. Initialise clears the
 * times, subscribes to the App events and starts the consent update without waiting for it. From
 * then on the App events set the three write-only properties. Losing focus or quitting leads
 * through EndSession to an event with the session's length and the total play time, but only once
 * Start has finished. OnUpdate adds up the play time, and SendAnalyticEvent is where events end,
 * in the log.
 */
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

/// <summary>
/// Keeps the times of a session and notes the program's state for crash reports. It has no back end: it accepts events, but sends them
/// nowhere. The game's own events go through <see cref="QVAnalyticsService"/>. The game doesn't create this object, because it would ask for consent
/// a second time, after the launcher.
/// </summary>
public sealed class AnalyticsManager : ComponentSingleton<AnalyticsManager>
{
    public const string DEFAULT_ADVERTISING_ID = "00000000-0000-0000-0000-000000000000";

    public bool autoInitialise = true;

    /// <summary>Always the default, because no back end gives another.</summary>
    public static string UserId => DEFAULT_ADVERTISING_ID;

    public static string AdvertisingID { get; set; } = DEFAULT_ADVERTISING_ID;

    /// <summary>
    /// On the unscaled clock. It stays 0 from Initialise until the program first gains focus, so
    /// until then a session is measured from the clock's zero.
    /// </summary>
    public static double TimeOfSessionOpened { get; set; }

    /// <summary>
    /// The sum of the frame times in game time, so it stands still when time does. Unlike the
    /// session's length, it doesn't start again when focus returns.
    /// </summary>
    public static double TotalGamePlayTime { get; set; }

    /// <summary>
    /// Focus gained at 100 and lost at 160 gives 60 seconds. Gained again at 200, with the program
    /// quitting at 230, it gives 30.
    /// </summary>
    public static float SessionLengthSinceLastSuspension => (float)(Time.UnscaledNow - TimeOfSessionOpened);

    public static bool HasTrackingConsent { get; set; }

    public static bool InitialisationComplete { get; set; }

    /// <summary>
    /// The exclamation mark only quiets the compiler. The instance has to exist before this class
    /// reads a name, a key or a switch from it.
    /// </summary>
    public static AnalyticsOverrides AnalyticsOverrides => AnalyticsOverrides.Instance!;

    public static AnalyticsEventNames AnalyticsEventNames => AnalyticsOverrides.analyticsEventNames;

    public static AnalyticsParamsNames AnalyticsParamsNames => AnalyticsOverrides.analyticsParamsNames;

    public static AnalyticsSDKKeys AnalyticsSDKKeys => AnalyticsOverrides.analyticsSdkKeys;

    /// <summary>
    /// Gaining focus opens a new session, and losing it reports the one that ends.
    /// </summary>
    public static bool AppIsInFocus
    {
        set
        {
            Note("application_focused", value);
            if (value) TimeOfSessionOpened = Time.UnscaledNow;
            else EndSession(AnalyticsEventNames.appSessionSuspended);
        }
    }

    /// <summary>
    /// A pause is only noted. It neither ends the session nor moves its start.
    /// </summary>
    public static bool AppIsPaused
    {
        set => Note("application_paused", value);
    }

    public static bool AppIsQuitting
    {
        set
        {
            Note("application_quitting", value);
            // Initialise sets this property to false, which must not count as the end of a
            // session.
            if (value) EndSession(AnalyticsEventNames.appSessionClosed);
        }
    }

    protected override bool AutoInitialise => autoInitialise;

    public override bool Initialise()
    {
        // A second call must stop here, or the App handlers would be subscribed twice and each
        // change would be handled twice.
        if (Initialised) return true;
        // Setting both to false writes "FALSE" for them at once, so a crash report has these keys
        // before the first change.
        AppIsPaused = false;
        AppIsQuitting = false;
        TimeOfSessionOpened = 0;
        TotalGamePlayTime = 0;
        App.FocusChanged += hasFocus => AppIsInFocus = hasFocus;
        App.PauseChanged += isPaused => AppIsPaused = isPaused;
        App.Quitting += () => AppIsQuitting = true;
        // Not awaited: Initialise returns while consent may still be pending, so read
        // HasTrackingConsent only after InitialisationComplete is true.
        Start().Forget("Initialising analytics");
        return base.Initialise();
    }

    /// <summary>Only writes to the log, and always returns true.</summary>
    public static bool SendAnalyticEvent(
        string analyticEventName, Dictionary<string, object?>? analyticsParams = null, AnalyticsServices sendToServices = AnalyticsServices.All)
    {
        if (AnalyticsOverrides.logSuccessfulAnalyticsEvents) EngineLog.Info($"{analyticEventName} for {sendToServices}\n{ParametersToString(analyticsParams)}");
        return true;
    }

    public static bool SendAnalyticEventWithTotalGamePlayTime(string analyticEventName, Dictionary<string, object?>? analyticsParams = null)
    {
        // Without a dictionary a new one is made. One that the caller passes is changed itself: it
        // gains the two times, or has them replaced.
        analyticsParams ??= [];
        analyticsParams[AnalyticsParamsNames.sessionLength] = SessionLengthSinceLastSuspension;
        analyticsParams[AnalyticsParamsNames.totalGamePlayTime] = (float)TotalGamePlayTime;
        return SendAnalyticEvent(analyticEventName, analyticsParams);
    }

    /// <summary>Returns false, with an error in the log, for a name that is empty or begins with a capital.</summary>
    public static bool PerformAnalyticsEventNameErrorChecking(string? analyticEventName, out string correctedAnalyticEventName)
    {
        if (string.IsNullOrEmpty(analyticEventName))
        {
            correctedAnalyticEventName = "";
            EngineLog.Error("Trying to send an Analytic Event. But the Analytic Event Name was passed in as an empty string. Unable to proceed.");
            return false;
        }
        // Only the first character changes, by rules that don't depend on the machine's language:
        // "LevelWon" becomes "levelWon". The caller gets this name even though the result is
        // false. A first character without a lower case, such as a digit, passes unchanged.
        correctedAnalyticEventName = char.ToLowerInvariant(analyticEventName[0]) + analyticEventName[1..];
        if (correctedAnalyticEventName == analyticEventName) return true;
        EngineLog.Error($"The first letter of Analytic Event Name [{analyticEventName}] starts with an upper case letter. it must be sent with "
            + $"a lower case starting letter. I'm fixing this up for you automatically => [{correctedAnalyticEventName}].");
        return false;
    }

    /// <summary>
    /// One line for each entry. A null value leaves nothing after the colon, while a null or empty
    /// dictionary gives the fixed text.
    /// </summary>
    public static string ParametersToString(IReadOnlyDictionary<string, object?>? parameters) =>
        parameters is { Count: > 0 } ? string.Join('\n', parameters.Select(entry => $"{entry.Key}: {entry.Value}")) : "<No Parameters>";

    protected override void OnUpdate() => TotalGamePlayTime += Time.Delta;

    static async Task Start()
    {
        EngineLog.Info("Initialising Analytics SDKs");
        // Stays false during the wait below, so a focus loss or quit in that time sends no session
        // event.
        InitialisationComplete = false;
        await CmpConsentTracker.UpdateConsentManagementAsync();
        // Nobody is tracked on a desktop.
        HasTrackingConsent = false;
        AdvertisingID = DEFAULT_ADVERTISING_ID;
        EngineLog.Info($"Received Advertising ID: {AdvertisingID}");
        // Has to come last, because it tells others that the consent and the id are settled.
        InitialisationComplete = true;
    }

    static void EndSession(string eventName)
    {
        if (InitialisationComplete && AnalyticsOverrides.sendAppSessionEvents) SendAnalyticEventWithTotalGamePlayTime(eventName);
    }

    /// <summary>
    /// The value goes as upper-case text, under a key that each property keeps for itself, so a
    /// later note replaces the earlier state.
    /// </summary>
    static void Note(string key, bool value) => Reporting.AppPlatform.SetCrashMetadata(key, value ? "TRUE" : "FALSE");
}
