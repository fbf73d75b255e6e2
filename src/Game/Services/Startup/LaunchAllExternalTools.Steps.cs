/*
 * Carries out the single launch steps. Run picks the method for a step and turns its outcome into
 * the started, finished and error events, so one failing service doesn't stop the queue. Steps
 * that must wait for a service do so through InTime or WaitForId, which poll once a frame. The
 * order matters: UpdateIds collects the ids of services that earlier steps started, and the
 * subscription step then passes two of them on.
 */
using Lumavale.Outside;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.Consent;

namespace Lumavale.Services;

public sealed partial class LaunchAllExternalTools
{
    const string FirstLaunchKey = "FirstLaunchTimeStamp";

    readonly CmpStartup cmp = new();
    readonly AdjustStartup adjust = new();
    readonly CrashlyticsStartup crashlytics = new();
    readonly AnalyticsStartup analytics = new();
    readonly QonversionStartup qonversion = new();
    /// <summary>
    /// Lets UpdateIds stop waiting for an app id that the platform step has already failed to
    /// provide. It stays false while that step hasn't run.
    /// </summary>
    bool hasAppPlatformFailed;

    async Task Run(LaunchStep step)
    {
        // A desktop has no tracking prompt, and the adverts are started by their own service.
        if (step is LaunchStep.Att or LaunchStep.MaxSdk) return;
        OnLaunchStepStarted?.Invoke(step);
        try
        {
            // The switch stands inside the try, so an unknown step ends as an error event too, not
            // as an exception for the caller.
            await (step switch
            {
                LaunchStep.DebugUser => LookForDebugUser(),
                LaunchStep.Cmp => AskForConsent(),
                LaunchStep.Adjust => StartAttribution(),
                LaunchStep.Firebase => StartAppPlatform(),
                LaunchStep.Analytics => StartAnalytics(),
                LaunchStep.UpdateIds => UpdateIds(),
                LaunchStep.Qonversion => StartSubscriptionAnalytics(),
                LaunchStep.Facebook => StartSocial(),
                _ => throw new ArgumentOutOfRangeException(nameof(step), step, null),
            });
        }
        catch (Exception error)
        {
            OnLaunchStepError?.Invoke(step, error.Message);
            return;
        }
        OnLaunchStepFinished?.Invoke(step);
    }

    Task LookForDebugUser()
    {
        // Subscribed before the search, because with an empty address the search runs to its end,
        // and raises the event, within the call below.
        DebugAdID.OnDebugIdUpdated += () =>
        {
            IsDebugUser = DebugAdID.IsDebugUser;
            DebugUserUpdate?.Invoke(IsDebugUser);
        };
        // Not awaited: the step finishes at once, and the answer comes later through
        // DebugUserUpdate.
        DebugAdID.SearchDebugUser(DebugIdConfigLocation).Forget("Looking for this device");
        return Task.CompletedTask;
    }

    async Task AskForConsent()
    {
        var update = cmp.UpdateConsentManagement(cmpDebugSettings);
        EngineLog.Info("Waiting until cmpTask has completed.");
        await InTime(update);
        EngineLog.Info("Finished waiting until cmpTask has completed.");
    }

    Task StartAttribution()
    {
        // Only starts the library. UpdateIds is the step that waits for its id.
        if (!AdjustConfig.AutoStart) adjust.Init(AdjustConfig.AppToken);
        else
            EngineLog.Warning("The USE_ADJUST symbol is defined, but Adjust is configured to auto-start. "
                + "It is recommended to check that this is the desired behaviour.");
        return Task.CompletedTask;
    }

    async Task StartAppPlatform()
    {
        string text = FirstLaunchTimeStamp();
        // A stored text that is no number is deleted and replaced by the present time, so the
        // second parse succeeds.
        if (!long.TryParse(text, out long stamp))
        {
            Preferences.Delete(FirstLaunchKey);
            stamp = long.Parse(FirstLaunchTimeStamp());
        }
        hasAppPlatformFailed = true; // until the last line is reached
        Reporting.AppPlatform.SetUserProperty("custom_first_open_a", text); // as it was stored, even if it is no number
        Reporting.AppPlatform.SetUserProperty("custom_first_open_b", text);
        // Gives 0 to 99: a stamp of 1700000000123 gives 23. Abs covers a negative stored number,
        // such as -45, which gives 45.
        Reporting.AppPlatform.SetUserProperty("custom_random_number", $"{Math.Abs(stamp % 100)}");
        await Wait.RealSeconds(.25f); // the platform needs a moment to take them in
        await Wait.NextFrame();
        var setUp = crashlytics.Init(CrashlyticsReportUncaughtExceptionsAsFatal);
        await InTime(setUp);
        // InTime has already seen the task end, so this only reads its result. False becomes an
        // exception, and thereby an error event.
        if (!await setUp) throw new InvalidOperationException("The app platform can't be used");
        hasAppPlatformFailed = false;
    }

    async Task StartAnalytics()
    {
        const string failure = "Error encountered starting analytics! The analyticsLaunch task was faulted.";
        // The chosen launchEnvironment is only for the subscriptions.
        try { await InTime(analytics.Init(collectAnalyticsDataConsent, "production")); }
        catch (Exception error)
        {
            EngineLog.Error(failure);
            // Run passes on only the message, so listeners get this text for a timeout as well;
            // the cause is kept as the inner exception.
            throw new InvalidOperationException(failure, error);
        }
    }

    async Task UpdateIds()
    {
        await Wait.NextFrame();
        // Each call has its own deadline, so with the default of 10 seconds this step can take
        // about 20.
        FirebaseId = await WaitForId(() => crashlytics.TryGetAppIfSetupComplete(out var app) ? app!.AppId : null, () => hasAppPlatformFailed, "Firebase")
            ?? "firebaseIdTimeout";
        await Wait.NextFrame();
        AnalyticsId = Reporting.Analytics.UserId;
        AdjustId = await WaitForId(() => adjust.TryGetAdjustId(out string id) ? id : null, () => adjust.HasFailed, "Adjust") ?? "adjustIdTimeout";
    }

    /// <summary>Null when the service has failed, or takes too long.</summary>
    async Task<string?> WaitForId(Func<string?> read, Func<bool> hasFailed, string service)
    {
        double deadline = SecondsBeforeIdUpdatesTimeout > 0 ? Time.UnscaledNow + SecondsBeforeIdUpdatesTimeout : double.PositiveInfinity;
        while (read() == null && !hasFailed() && Time.UnscaledNow <= deadline) await Wait.NextFrame();
        // Also reached early, when hasFailed ended the loop before the deadline.
        if (read() == null) EngineLog.Error($"{service} ID update has timed out! {service} ID will be invalid.");
        return read();
    }

    async Task StartSubscriptionAnalytics()
    {
        await Wait.NextFrame();
        qonversion.Init(QonversionConfig, launchEnvironment, kidModeOverride);
        // Both ids come from UpdateIds. Init logs its own exceptions, so these lines run even when
        // the library didn't start.
        Reporting.Subscriptions.SetUserProperty("AdjustAdId", AdjustId);
        Reporting.Subscriptions.SetUserProperty("DeltaDNA", AnalyticsId);
    }

    Task StartSocial()
    {
        // Not awaited, so a failure here never becomes an error event of this step.
        Object.Add<FacebookStartup>().Init().Forget("Starting the social network");
        return Task.CompletedTask;
    }

    async Task InTime(Task work)
    {
        float waitedSeconds = 0;
        while (!work.IsCompleted)
        {
            // The clock stands still while the consent form is open: with a limit of 5, a player
            // may read for 30 seconds, and only more than 5 further seconds of silence time out.
            // The work itself isn't cancelled then. Unlike for the ids, 0 doesn't mean unlimited
            // here.
            if (!ConsentPlatform.Current.IsShowingForm) waitedSeconds += Time.UnscaledDelta;
            if (waitedSeconds > SecondsBeforeStepTimeout) throw new TimeoutException($"No answer within {SecondsBeforeStepTimeout} s");
            await Wait.NextFrame();
        }
        // Already completed; awaiting it rethrows its exception, if it has one.
        await work;
    }

    /// <summary>
    /// Writes the time in Unix milliseconds only when none is stored, so later launches get the
    /// first value back.
    /// </summary>
    static string FirstLaunchTimeStamp()
    {
        if (!Preferences.Has(FirstLaunchKey)) Preferences.Set(FirstLaunchKey, $"{new DateTimeOffset(OutsideWorld.UtcNow).ToUnixTimeMilliseconds()}");
        return Preferences.GetString(FirstLaunchKey);
    }
}
