using Lumavale.Services;

namespace Lumavale.Framework;

public static class LoggingSettings
{
    /// <summary>Turns off the detailed lines of the log, and leaves what helps with a player's report.</summary>
    public static void DisableVerboseLogging()
    {
        AnalyticsOverrides.Instance!.logSuccessfulAnalyticsEvents = false;
        Log.LogLevel = Log.Severity.Info;
        if (GameFrameworkBootstrapper.Instance?.GameSettings is not { } settings) return;
        settings.FSMVerboseLogging = false;
        settings.FrameworkBootstrapperLogging = LogLevel.None;
        GameFSM.FSM.SetLogLevel(LogLevel.None);
    }
}
