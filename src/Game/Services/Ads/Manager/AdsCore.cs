namespace Lumavale.Services;

/// <summary>The log of the ad manager and its back end: each line begins with the class that wrote it.</summary>
static class AdsCore
{
    public static void Log(object caller, string message) => EngineLog.Info(Line(caller, message));

    public static void LogWarning(object caller, string message) => EngineLog.Warning(Line(caller, message));

    public static void LogError(object caller, string message) => EngineLog.Error(Line(caller, message));

    /// <summary>Logs the error and answers false.</summary>
    public static bool Refuse(object caller, string message)
    {
        LogError(caller, message);
        return false;
    }

    static string Line(object caller, string message) => $"[Orvane.Ads.{caller.GetType().Name}] {message}";
}
