using System.Diagnostics;
using System.Text.Json.Nodes;

namespace Lumavale.Framework;

/// <summary>The start-up steps of one phase that are under way, and the trace of those that are done.</summary>
sealed class LoadingServicesCollection(string phase)
{
    readonly List<RunningTaskServiceData> loadingServices = [];
    int addCounter;

    public bool Empty => loadingServices.Count == 0;

    /// <summary>One entry for each finished step, in the format of the Chrome trace viewer.</summary>
    public List<JsonObject> ChromeTraceEvents { get; } = [];

    /// <summary>A step that throws ends the start there and then.</summary>
    public void Start(IService service, IReadOnlyList<Type>? dependencies, Func<Task> step)
    {
        var data = new RunningTaskServiceData(service, dependencies, ++addCounter, Time.UnscaledNow, Stopwatch.StartNew());
        try { data.Task = step(); }
        catch (Exception error)
        {
            LogFailure(service, error);
            throw;
        }
        if (data.Task.IsCompleted) data.Stopwatch.Stop(); // the steps that start next must not count
        loadingServices.Add(data);
    }

    /// <summary>Removes the steps that are done and returns them, with the seconds that each took. Throws the error of a step that failed or was cancelled.</summary>
    public List<(IService Service, float Seconds)> PopCompleted(LogLevel logging)
    {
        var done = loadingServices.FindAll(data => data.Task.IsCompleted);
        foreach (var data in done)
        {
            string name = data.Service.GetType().Name;
            loadingServices.Remove(data);
            if (!data.Task.IsCompletedSuccessfully)
            {
                LogFailure(data.Service, data.Task.Exception?.InnerException ?? (object)"it was cancelled");
                data.Task.GetAwaiter().GetResult();
            }
            if (logging >= LogLevel.Standard) EngineLog.Info($"ServiceProvider@ {name} {phase} took {data.Stopwatch.ElapsedMilliseconds} ms");
            ChromeTraceEvents.Add(data.ToTraceEvent());
        }
        return done.ConvertAll(data => (data.Service, data.Stopwatch.ElapsedMilliseconds / 1000f));
    }

    void LogFailure(IService service, object why) => EngineLog.Error($"ServiceProvider@ Error on {phase} of service {service.GetType().Name}: {why}");

    sealed record RunningTaskServiceData(IService Service, IReadOnlyList<Type>? Dependencies, int AddIndex, double StartTime, Stopwatch Stopwatch)
    {
        public Task Task { get; set; } = Task.CompletedTask;

        public JsonObject ToTraceEvent()
        {
            long milliseconds = Stopwatch.ElapsedMilliseconds;
            var arguments = new JsonObject { ["ms"] = milliseconds };
            if (Dependencies != null)
                arguments["dependencies"] = Dependencies.Count == 0 ? "None" : string.Join(", ", Dependencies.Select(type => type.Name));
            return new JsonObject
            {
                ["pid"] = 1,
                ["tid"] = AddIndex, // a line of its own in the viewer
                ["ts"] = (int)(StartTime * 1_000_000),
                ["dur"] = milliseconds * 1000,
                ["ph"] = "X",
                ["name"] = $"{Service.GetType().Name} ({milliseconds}ms)",
                ["args"] = arguments,
            };
        }
    }
}
