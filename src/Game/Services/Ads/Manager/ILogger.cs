namespace Lumavale.Services;

/// <summary>Takes the lines of the ad manager and its back end, each with the object or the class that wrote it.</summary>
public interface ILogger
{
    void Log(object caller, string message);

    void LogWarning(object caller, string message);

    void LogError(string className, string message);

    void LogError(object caller, string message);
}

/// <summary>Writes to the game's log.</summary>
public sealed class DefaultLogger : ILogger
{
    public bool IncludeNamespace { get; set; } = true;

    public void Log(object caller, string message) => EngineLog.Info(Line(caller.GetType().Name, message));

    public void LogWarning(object caller, string message) => EngineLog.Warning(Line(caller.GetType().Name, message));

    public void LogError(string className, string message) => EngineLog.Error(Line(className, message));

    public void LogError(object caller, string message) => LogError(caller.GetType().Name, message);

    // Not the code's namespace, but the name by which BadLine.cs knows the ad manager's lines.
    string Line(string className, string message) => $"[{(IncludeNamespace ? "Orvane.Ads." : "")}{className}] {message}";
}
