namespace Lumavale.Outside.Analytics;

/// <summary>Events, user properties and crash reports of the app platform.</summary>
public interface IAppPlatform
{
    string AppId { get; }

    /// <summary>False when the platform can't be used.</summary>
    Task<bool> CheckAndFixDependencies();

    /// <summary>Fails when the platform can't be reached.</summary>
    Task<string> GetInstanceId();

    void LogEvent(string name, IReadOnlyDictionary<string, object?>? parameters = null);

    void SetUserProperty(string name, string value);

    /// <summary>From now on every exception in the log is reported.</summary>
    void StartCrashReports(bool uncaughtAsFatal);

    /// <summary>Reports an error that the game has survived.</summary>
    void RecordException(Exception error);

    /// <summary>Adds a value to every later crash report.</summary>
    void SetCrashMetadata(string key, string value);
}
