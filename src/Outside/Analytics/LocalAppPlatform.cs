using System.Collections.Concurrent;

namespace Lumavale.Outside.Analytics;

sealed class LocalAppPlatform(RecordBook book) : IAppPlatform
{
    const string Name = "Platform";

    readonly ConcurrentDictionary<string, string> metadata = [];

    public string AppId => "lumavale.local";

    public Task<bool> CheckAndFixDependencies() => OutsideWorld.Reach($"{Name}.CheckDependencies");

    public async Task<string> GetInstanceId() =>
        await OutsideWorld.Reach($"{Name}.GetInstanceId") ? RecordBook.IdWith(Name) : throw new IOException("The app platform can't be reached");

    public void LogEvent(string name, IReadOnlyDictionary<string, object?>? parameters = null) => book.Write(Name, name, parameters);

    public void SetUserProperty(string name, string value) => book.SetProperty(Name, name, value);

    public void StartCrashReports(bool uncaughtAsFatal)
    {
        SetCrashMetadata("uncaught_as_fatal", uncaughtAsFatal.ToString());
        EngineLog.Written += Report;
        App.Quitting += () => EngineLog.Written -= Report;
    }

    public void RecordException(Exception error) => book.Write("Crashes", error.GetType().Name, new { text = error.ToString(), metadata });

    public void SetCrashMetadata(string key, string value) => metadata[key] = value;

    void Report(LogLine line)
    {
        if (line.Error != null) book.Write("Crashes", line.Error.GetType().Name, new { text = line.Text, metadata });
    }
}
