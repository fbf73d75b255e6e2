/*
 * Starts the subscription library from the stored config, sending both enums as their names. An
 * exception is only logged, so the launch step calling it carries on.
 */
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

public sealed class QonversionStartup
{
    public void Init(StoredQonversionConfig config, LaunchEnvironment launchEnvironment, bool? kidsModeOverride)
    {
        try
        {
            Reporting.Subscriptions.Initialise(config.ProjectKey, $"{config.LaunchMode}", $"{launchEnvironment}", kidsModeOverride ?? config.KidsModeDefault);
        }
        catch (Exception error) { EngineLog.Error($"[QonversionStartup] Error initializing Qonversion: {error}"); }
    }
}
