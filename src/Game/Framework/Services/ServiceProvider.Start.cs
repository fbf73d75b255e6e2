using System.Reflection;
using System.Text;
using System.Text.Json.Nodes;

namespace Lumavale.Framework;

public sealed partial class ServiceProvider
{
    readonly LoadingServicesCollection essentialsLoadingServices, finalLoadingServices;

    /// <summary>Raised right before the first start-up step of a service; the services it depends on are in its fields by then.</summary>
    public static event Action<IService>? OnServiceInitEssentialsStart;

    /// <summary>Raised when that step is done, with the seconds it took.</summary>
    public static event Action<IService, float>? OnServiceInitEssentialsComplete;

    /// <summary>Raised right before the second start-up step of a service.</summary>
    public static event Action<IService>? OnServiceInitFinalStart;

    /// <inheritdoc cref="OnServiceInitEssentialsComplete"/>
    public static event Action<IService, float>? OnServiceInitFinalComplete;

    /// <summary>
    /// Makes all services and starts them: first their essentials, one service a frame, the highest priority first and each after all
    /// that it depends on; then, with every service in place, their final steps, all at once. The first error ends the start;
    /// but a service that the game can do without (<see cref="GameSettings.Needs"/>) is left out, with those that wait for it.
    /// </summary>
    public async Task InitServicesAsync()
    {
        var records = new ServiceTypeSearcher(gameSettings, includeTestServices).CreateInitServiceData();
        if (gameSettings.FrameworkBootstrapperLogging == LogLevel.Verbose) LogDependencies(records);
        var dependable = GameTypes.FindAll(gameSettings.DependTypes);

        var waiting = InstantiateServices(records);
        await InitEssentials(waiting);
        foreach (var type in dependable) ServiceInjection.InjectStatic(type, dependsOn: true);
        allServicesInitialised = true;
        serviceInitialisedCallbacks.Clear();

        foreach (var service in services) ServiceInjection.Inject(service, dependsOn: false);
        foreach (var type in dependable) ServiceInjection.InjectStatic(type, dependsOn: false);
        await InitFinal();
        if (gameSettings.OutputChromeTraceJsonDump) WriteChromeTrace();
    }

    List<(InitServiceData Record, IService Service)> InstantiateServices(List<InitServiceData> records)
    {
        var container = new SceneObject("Orvane.ServiceProvider");
        Scenes.Keep(container);
        var made = records.ConvertAll(record => (record, Instantiate(record)));
        services.AddRange(made.Select(pair => pair.Item2));
        return made;

        IService Instantiate(InitServiceData record)
        {
            if (record.ServiceTemplate is not { } template) return (IService)TypeTable.Create(record.ServiceType);
            var copy = template.Instantiate(container);
            copy.Name = template.Name;
            return (IService)copy.Components.First(record.ServiceType.IsInstanceOfType);
        }
    }

    async Task InitEssentials(List<(InitServiceData Record, IService Service)> all)
    {
        var waiting = all.OrderByDescending(pair => (pair.Service as IServicePriority)?.ServicePriority ?? 0).ToList();
        while (true)
        {
            int ready = waiting.FindIndex(pair => !UnmetDependencies(pair.Record).Any());
            if (ready >= 0)
            {
                var (record, service) = waiting[ready];
                waiting.RemoveAt(ready);
                StartEssentials(service, record);
            }
            else if (waiting.Count > 0 && essentialsLoadingServices.Empty)
            {
                if (waiting.Exists(pair => gameSettings.Needs(pair.Record.ServiceType))) throw WaitingInVain(waiting.ConvertAll(pair => pair.Record));
                foreach (var (record, service) in waiting) LeaveOut(service, $"can't start without {Names(UnmetDependencies(record))}");
                waiting.Clear();
            }

            foreach (var (service, seconds) in essentialsLoadingServices.PopCompleted(gameSettings.FrameworkBootstrapperLogging))
            {
                bool tookTime = service is IServiceAsync or IServiceRoutine;
                if (tookTime) OnServiceInitEssentialsComplete?.Invoke(service, seconds);
                initCompleteServices.Add(service);
                foreach (var waiter in serviceInitialisedCallbacks.ToArray())
                    if (waiter.Type.IsInstanceOfType(service) && serviceInitialisedCallbacks.Remove(waiter)) Guard.Run(waiter.Callback, $"Waiting for {service.GetType().Name}");
                if (!tookTime) OnServiceInitEssentialsComplete?.Invoke(service, seconds);
            }
            if (waiting.Count == 0 && essentialsLoadingServices.Empty) return;
            await Wait.NextFrame();
        }
    }

    void StartEssentials(IService service, InitServiceData record)
    {
        RegisterService(service);
        ServiceInjection.Inject(service, dependsOn: true);
        if (gameSettings.FrameworkBootstrapperLogging == LogLevel.Verbose) EngineLog.Info($"ServiceProvider@ Initialising service: {service.GetType().Name}");
        OnServiceInitEssentialsStart?.Invoke(service);
        essentialsLoadingServices.Start(service, record.Dependencies, () => service switch
        {
            IServiceAsync steps => steps.InitEssentials(),
            IServiceRoutine steps => RoutineRunner.RunToEnd(steps.InitEssentials()),
            IServiceStandard steps => Done(steps.InitEssentials),
            _ => Task.CompletedTask,
        });
    }

    async Task InitFinal()
    {
        foreach (var service in services.ToArray())
        {
            OnServiceInitFinalStart?.Invoke(service);
            finalLoadingServices.Start(service, null, () => service switch
            {
                IServiceAsync steps => steps.InitFinal(),
                IServiceRoutine steps => RoutineRunner.RunToEnd(steps.InitFinal()),
                IServiceStandard steps => Done(steps.InitFinal),
                _ => Task.CompletedTask,
            });
        }
        while (true)
        {
            foreach (var (service, seconds) in finalLoadingServices.PopCompleted(gameSettings.FrameworkBootstrapperLogging))
                OnServiceInitFinalComplete?.Invoke(service, seconds);
            if (finalLoadingServices.Empty) return;
            await Wait.NextFrame();
        }
    }

    /// <summary>Leaves a file that the trace viewer of a browser shows: which service started when, and how long it took.</summary>
    void WriteChromeTrace()
    {
        foreach (var step in finalLoadingServices.ChromeTraceEvents) step["name"] = $"{step["name"]} - FINAL";
        string text = JsonHelper.ToText(new JsonObject
        {
            ["meta_user"] = Device.OperatingSystem,
            ["meta_cpu_count"] = Environment.ProcessorCount,
            ["traceEvents"] = new JsonArray([.. essentialsLoadingServices.ChromeTraceEvents, .. finalLoadingServices.ChromeTraceEvents]),
        });
        DataFolder.Write(DataFolder.File("chrome-trace.json"), Encoding.UTF8.GetBytes(text));
        EngineLog.Info($"### Chrome Trace Dump ###\n{text}");
    }

    static Task Done(Action step)
    {
        step();
        return Task.CompletedTask;
    }

    IEnumerable<Type> UnmetDependencies(InitServiceData record) => record.Dependencies.Where(dependency =>
    {
        if (!typeof(IService).IsAssignableFrom(dependency))
            throw new InvalidOperationException(
                $"{dependency.FullName} service dependency is not assignable from {nameof(IService)}! (interface might be getting stripped)");
        return !initCompleteServices.Any(dependency.IsInstanceOfType);
    });

    /// <summary>Tells the tree of what depends on what.</summary>
    static void LogDependencies(List<InitServiceData> records)
    {
        var text = new StringBuilder();
        foreach (var record in records) Append(record.ServiceType, 0, []);
        EngineLog.Info($"ServiceProvider@ Found {records.Count} service types \n{text.ToString().Trim()}");

        void Append(Type type, int depth, HashSet<Type> seen)
        {
            text.Append('\n').Append('\t', depth).Append(depth > 0 ? "-" : "").Append(type.Name);
            if (!seen.Add(type)) text.Append(" # CIRCULAR DEPENDENCY");
            else
                foreach (var dependency in type.GetCustomAttribute<DependsOnAttribute>()?.Types ?? []) Append(dependency, depth + 1, seen);
        }
    }

    /// <summary>They wait for each other, or for a service that isn't there.</summary>
    Exception WaitingInVain(List<InitServiceData> waiting)
    {
        var missing = waiting.SelectMany(UnmetDependencies).Distinct().Where(type => !waiting.Exists(record => type.IsAssignableFrom(record.ServiceType))).ToList();
        var stranded = waiting.FindAll(record => UnmetDependencies(record).Any(missing.Contains));
        missing.RemoveAll(type => missing.Exists(other => other != type && type.IsAssignableFrom(other)));
        if (stranded.Find(record => gameSettings.PartOf(record.ServiceType) != null) is { } first)
            return Assets.Locate(gameSettings.PartOf(first.ServiceType)!, $"ServiceTypes: There is no {Names(missing)}, needed by {Names(stranded.Select(record => record.ServiceType))}");

        string message = "ServiceProvider@ Circular dependency detected. Unable to initialise services: "
            + Names(waiting.Select(record => record.ServiceType));
        foreach (var record in waiting)
            message += $"\n{record.ServiceType.Name} is waiting on {Names(UnmetDependencies(record))}";
        return new InvalidOperationException(message);
    }

    static string Names(IEnumerable<Type> types) => string.Join(", ", types.Select(type => type.Name));
}
