/*
 * Refreshes the consent status and shows the form if required, with an optional debug region for
 * test devices. UpdateConsentManagement decides whether to run and guards against a second call;
 * Ask talks to the platform. Errors from the platform are logged, and the start goes on.
 */
using Lumavale.Outside.Consent;

namespace Lumavale.Services;

/// <summary>Makes the consent platform ask the player while the game starts, if the player must be asked.</summary>
[NotPatchable]
public sealed class CmpStartup
{
    const string Prefix = "[CmpStartup]:";

    bool isShowingForm;

    public bool ArePrivacyOptionsRequired => CmpConsentTracker.ArePrivacyOptionsRequired;

    public async Task UpdateConsentManagement(CmpDebugSettings? cmpDebugSettings)
    {
        // An undecided platform counts as required, so a first start gets past this check.
        if (!ArePrivacyOptionsRequired) EngineLog.Info($"{Prefix} The privacy options form is not required.");
        else if (isShowingForm) EngineLog.Warning($"{Prefix} Cannot UpdateConsentManagement when the form is already being shown.");
        else
        {
            isShowingForm = true;
            // Ask runs up to its first incomplete await here, so its first log line precedes the
            // one below.
            var asking = Ask(cmpDebugSettings);
            EngineLog.Info($"{Prefix} Waiting for form to close.");
            // The flag is cleared even if asking throws, so a later call can try again.
            try { await asking; }
            finally { isShowingForm = false; }
            EngineLog.Info($"{Prefix} Process completed.");
            EngineLog.Info($"{Prefix} Finished waiting for form to close.");
        }
    }

    static async Task Ask(CmpDebugSettings? settings)
    {
        EngineLog.Info($"{Prefix} Updating consent information.");
        // Null settings, or a device that isn't a test device, pass null and leave the decision to
        // the platform.
        if (await ConsentPlatform.Current.Update(settings?.MustAsk) is { } error)
        {
            EngineLog.Error($"{Prefix} Consent error received in OnConsentInfoUpdated: [{error.Code}] {error.Message}");
            return;
        }
        EngineLog.Info($"{Prefix} Loading & showing consent form if required.");
        if (await ConsentPlatform.Current.LoadAndShowConsentFormIfRequired() is { } formError)
            EngineLog.Error($"{Prefix} Consent Form Error: [{formError.Code}] {formError.Message}");
        else EngineLog.Info($"{Prefix} Form has been dismissed without error.");
    }
}
