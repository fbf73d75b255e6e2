/*
 * Runs the consent platform's two flows, gathering consent and changing privacy options, through
 * one shared gate. Both async methods pass their steps to Show, which refuses a flow while another
 * is running and frees the gate when it ends. The IEnumerator versions start the same flows and
 * wait for their tasks. Platform errors are logged and not thrown, so a finished task doesn't
 * prove that consent was given.
 */
using System.Collections;
using Lumavale.Outside.Consent;

namespace Lumavale.Services;

/// <summary>Opens the consent platform's forms while the game runs, one at a time.</summary>
[NotPatchable]
public static class CmpConsentTracker
{
    const string Name = nameof(CmpConsentTracker);

    public enum RequestedFormStatusTypes { ShowingConsentForm, ShowingPrivacyForm, NothingShown }

    /// <summary>
    /// Doubles as the gate: anything but NothingShown makes Show turn a new flow away.
    /// </summary>
    public static RequestedFormStatusTypes RequestedFormStatus { get; set; } = RequestedFormStatusTypes.NothingShown;

    /// <summary>True also while the platform hasn't decided yet.</summary>
    public static bool ArePrivacyOptionsRequired => ConsentPlatform.Current.PrivacyOptions != PrivacyOptionsRequirement.NotRequired;

    public static bool CanRequestAds => ConsentPlatform.Current.CanRequestAds;

    public static void ResetConsent() => ConsentPlatform.Current.Reset();

    /// <summary>Asks the player, if they must be asked and haven't answered yet.</summary>
    public static Task UpdateConsentManagementAsync() => Show(RequestedFormStatusTypes.ShowingConsentForm, "consent management", async () =>
    {
        EngineLog.Info($"{Name}: Updating consent management.");
        EngineLog.Info($"{Name}: Checking the current consent information status.");
        // The status must be refreshed first, because it decides whether a form is required. After
        // an error no form is tried.
        if (await ConsentPlatform.Current.Update() is { } error)
        {
            EngineLog.Error($"{Name}: Consent error received in OnConsentInfoUpdated: [Error {error.Code}] {error.Message}");
            return;
        }
        EngineLog.Info($"{Name}: Loading & showing consent form if required.");
        if (await ConsentPlatform.Current.LoadAndShowConsentFormIfRequired() is { } formError)
            EngineLog.Error($"{Name}: Consent gathering error received during LoadAndShowConsentFormIfRequired: [Error {formError.Code}] {formError.Message}");
        else EngineLog.Info($"{Name}: Consent has been gathered.");
    });

    /// <summary>Lets the player change their answer.</summary>
    public static Task OnPrivacySettingsClickedAsync() => Show(RequestedFormStatusTypes.ShowingPrivacyForm, "Privacy Options", async () =>
    {
        EngineLog.Info($"{Name}: Showing privacy options form.");
        if (await ConsentPlatform.Current.ShowPrivacyOptionsForm() is { } error)
        {
            EngineLog.Error($"{Name}: Error showing privacy options form with error: [Error {error.Code}] {error.Message}");
            // Awaited inside the flow, so the gate stays shut until this call has finished too.
            await AsyncCall.ShowErrorPopup(new LocID("Error_Connection"));
        }
        else EngineLog.Info($"{Name}: Privacy options form completed.");
    });

    /// <summary>For routines, which can't await.</summary>
    public static IEnumerator UpdateConsentManagement() => WaitFor(UpdateConsentManagementAsync());

    /// <inheritdoc cref="UpdateConsentManagement"/>
    public static IEnumerator OnPrivacySettingsClicked() => WaitFor(OnPrivacySettingsClickedAsync());

    /// <summary>
    /// The flow has already begun when the routine takes its first step, since the callers pass a
    /// running task.
    /// </summary>
    static IEnumerator WaitFor(Task flow)
    {
        // Also true for a task that failed or was cancelled, so the routine can't wait forever on
        // one.
        yield return RoutineWait.Until(() => flow.IsCompleted);
    }

    static async Task Show(RequestedFormStatusTypes form, string what, Func<Task> flow)
    {
        // A refused call completes normally, without waiting for the form that is open.
        if (RequestedFormStatus != RequestedFormStatusTypes.NothingShown)
        {
            EngineLog.Info($"{Name}: Tried updating {what}, but already showing a form [{RequestedFormStatus}].");
            return;
        }
        // Set before the first await, so a second call on the same thread already finds the gate
        // shut.
        RequestedFormStatus = form;
        // The finally opens the gate after an exception as well; otherwise no form could be shown
        // until the next start.
        try { await flow(); }
        finally { RequestedFormStatus = RequestedFormStatusTypes.NothingShown; }
    }

    /// <summary>
    /// Static state can outlive an earlier start of the game, and a leftover status would block
    /// both flows.
    /// </summary>
    [BeforeFirstScene]
    static void Init() => RequestedFormStatus = RequestedFormStatusTypes.NothingShown;
}
