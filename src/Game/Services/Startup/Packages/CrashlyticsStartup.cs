/*
 * Sets up the app platform and its crash reports. Init keeps the platform in app only once the
 * dependency check has passed; until then TryGetAppIfSetupComplete gives false, which UpdateIds
 * polls to learn the app id.
 */
using Lumavale.Outside.Analytics;

namespace Lumavale.Services;

public sealed class CrashlyticsStartup
{
    IAppPlatform? app;

    /// <summary>False when the platform can't be used.</summary>
    public async Task<bool> Init(bool reportUncaughtExceptionsAsFatal)
    {
        if (!await Reporting.AppPlatform.CheckAndFixDependencies())
        {
            EngineLog.Error("Could not resolve all Firebase dependencies: UnavailableOther");
            return false;
        }
        app = Reporting.AppPlatform;
        app.StartCrashReports(reportUncaughtExceptionsAsFatal);
        return true;
    }

    public bool TryGetAppIfSetupComplete(out IAppPlatform? platform)
    {
        platform = app;
        return platform != null;
    }
}
