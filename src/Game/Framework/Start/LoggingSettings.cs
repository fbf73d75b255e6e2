using Lumavale.Services;

namespace Lumavale.Framework;

public static class LoggingSettings
{
    /// <summary>Leaves only what matters to a player's report in the log.</summary>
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
