namespace Lumavale.Framework;

/// <summary>Writes lines of a lowest severity or above to the engine's log, with one form for the start and end of long tasks.</summary>
public static class Log
{
    public enum Severity
    {
        Trace = 1,
        Debug = 2,
        Info = 4,
        Warning = 8,
        Error = 16,
        Fatal = 32,
        Exception = 64,
    }

    /// <summary>Lines below this severity are dropped.</summary>
    public static Severity LogLevel { get; set; } = Severity.Trace;

    [BeforeFirstScene]
    public static void InitLogLevel() => LogLevel = Severity.Trace;

    public static void LogRaw(Severity severity, string rawMessage)
    {
        if (severity < LogLevel) return;
        switch (severity)
        {
            case Severity.Trace or Severity.Debug or Severity.Info:
                EngineLog.Info(rawMessage);
                break;
            case Severity.Warning:
                EngineLog.Warning(rawMessage);
                break;
            default:
                EngineLog.Error(rawMessage);
                break;
        }
    }

    public static void TaskStart(Severity severity, string category, string taskId) =>
        LogRaw(severity, $"{severity}: {category}@ #Start {taskId}");

    public static void TaskComplete(Severity severity, string category, string taskId) =>
        LogRaw(severity, $"{severity}: {category}@ #Finished {taskId}");
}
