/*
 * Drives the start of the services and keeps the state that lookups elsewhere in the class read.
 * InitServicesAsync passes the records through instantiation, the essentials loop, the second
 * injection and the final steps, and each stage relies on what the one before it left behind. The
 * essentials loop starts a service, collects the finished ones into initCompleteServices, and
 * tests that set again on the next frame to see who may start. An exception in any stage leaves
 * through the returned task, so the later stages don't run.
 */
using System.Reflection;
using System.Text;
using System.Text.Json.Nodes;

namespace Lumavale.Framework;

public sealed partial class ServiceProvider
{
    /// <summary>
    /// Finished steps leave these collections, but their trace entries stay, which is why
    /// WriteChromeTrace can still read both after the start.
    /// </summary>
    readonly LoadingServicesCollection essentialsLoadingServices = new("InitEssentials"), finalLoadingServices = new("InitFinal");

    /// <summary>Raised right before the first start-up step of a service; the services it depends on are in its fields by then.</summary>
    public static event Action<IService>? OnServiceInitEssentialsStart;

    /// <summary>Raised when a start-up step of a service is done, with the seconds it took.</summary>
    public static event Action<IService, float>? OnServiceInitEssentialsComplete;

    /// <summary>Raised right before the second start-up step of a service.</summary>
    public static event Action<IService>? OnServiceInitFinalStart;

    /// <inheritdoc cref="OnServiceInitEssentialsComplete"/>
    public static event Action<IService, float>? OnServiceInitFinalComplete;

    /// <summary>
    /// Makes all services and starts them: first their essentials, one service a frame, the highest priority first and each after all
    /// that it depends on; then, with every service in place, their final steps, all at once. The first error ends the start.
    /// </summary>
    public async Task InitServicesAsync()
    {
        var records = new ServiceTypeSearcher(gameSettings, includeTestServices).CreateInitServiceData();
        if (gameSettings.FrameworkBootstrapperLogging == LogLevel.Verbose) LogDependencies(records);
        var dependents = GameTypes.FindAll(gameSettings.DependTypes);

        var waiting = InstantiateServices(records);
        await InitEssentials(waiting);
        // Static fields of these classes are filled only now, so a service that uses such a class
        // during its own essentials still finds them unset.
        foreach (var type in dependents) ServiceInjection.InjectStatic(type, dependsOn: true);
        // From here OnInitialised answers at once or throws. Callbacks still queued wait for a
        // type that no service provided, so they are dropped without being called.
        allServicesInitialised = true;
        serviceInitialisedCallbacks.Clear();

        // Every service is registered by now, which lets two services that name each other both be
        // found.
        foreach (var service in services) ServiceInjection.Inject(service, dependsOn: false);
        foreach (var type in dependents) ServiceInjection.InjectStatic(type, dependsOn: false);
        await InitFinal();
        if (gameSettings.OutputChromeTraceJsonDump) WriteChromeTrace();
    }

    List<(InitServiceData Record, IService Service)> InstantiateServices(List<InitServiceData> records)
    {
        var container = new SceneObject("Orvane.ServiceProvider");
        Scenes.Keep(container);
        var made = records.ConvertAll(record => (record, Instantiate(record)));
        // The list is complete before the first start, so PercentServicesLoaded divides by the
        // final count from then on.
        services.AddRange(made.Select(pair => pair.Item2));
        return made;

        IService Instantiate(InitServiceData record)
        {
            if (record.ServiceTemplate is not { } template) return (IService)TypeTable.Create(record.ServiceType);
            var copy = template.Instantiate(container);
            copy.Name = template.Name;
            // The searcher chose the template by this same test, so a match is expected; a
            // component of a derived class matches too.
            return (IService)copy.Components.First(record.ServiceType.IsInstanceOfType);
        }
    }

    async Task InitEssentials(List<(InitServiceData Record, IService Service)> all)
    {
        // The sort is stable: with priorities 0, 5, 0 the second service comes first, and the
        // other two keep the order of the settings.
        var waiting = all.OrderByDescending(pair => (pair.Service as IServicePriority)?.ServicePriority ?? 0).ToList();
        while (true)
        {
            // Priority only decides among services that are ready. If A with priority 10 depends
            // on B with priority 0, B is started first and A is passed over until B is done.
            int ready = waiting.FindIndex(pair => !UnmetDependencies(pair.Record).Any());
            if (ready >= 0)
            {
                var (record, service) = waiting[ready];
                waiting.RemoveAt(ready);
                StartEssentials(service, record);
            }
            else if (waiting.Count > 0 && essentialsLoadingServices.Empty) throw CircularDependency(waiting.ConvertAll(pair => pair.Record));

            // A step that finished within its own call is collected in this same pass, so its
            // dependents can start on the next frame.
            foreach (var (service, seconds) in essentialsLoadingServices.PopCompleted(gameSettings.FrameworkBootstrapperLogging))
            {
                // For a service that takes its time the event comes before its waiters run, for any other after them.
                bool canTakeTime = service is IServiceAsync or IServiceRoutine;
                if (canTakeTime) OnServiceInitEssentialsComplete?.Invoke(service, seconds);
                // Must come before the callbacks: one that asks OnInitialised for this service
                // again is then answered at once instead of being queued.
                initCompleteServices.Add(service);
                // Works on a copy, because a callback may queue further ones while the loop runs.
                foreach (var waiter in serviceInitialisedCallbacks.ToArray())
                    if (waiter.Type.IsInstanceOfType(service) && serviceInitialisedCallbacks.Remove(waiter)) waiter.Callback();
                if (!canTakeTime) OnServiceInitEssentialsComplete?.Invoke(service, seconds);
            }
            if (waiting.Count == 0 && essentialsLoadingServices.Empty) return;
            await Wait.NextFrame();
        }
    }

    void StartEssentials(IService service, InitServiceData record)
    {
        // Registered before its step runs, so the service can be looked up while it is still
        // starting.
        RegisterService(service);
        ServiceInjection.Inject(service, dependsOn: true);
        if (gameSettings.FrameworkBootstrapperLogging == LogLevel.Verbose) EngineLog.Info($"ServiceProvider@ Initialising service: {service.GetType().Name}");
        OnServiceInitEssentialsStart?.Invoke(service);
        // The first matching interface decides. A service with none of them counts as finished at
        // once, yet still raises its events and releases those that wait for it.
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
        // Goes by the order in which services were made; priority and dependencies play no part
        // here.
        foreach (var service in services)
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

    /// <summary>Writes a file for the trace viewer of a browser: which service started when, and how long it took.</summary>
    void WriteChromeTrace()
    {
        // Both phases name their entries after the service, so the suffix tells them apart, as in
        // "Foo (12ms) - FINAL".
        foreach (var step in finalLoadingServices.ChromeTraceEvents) step["name"] = $"{step["name"]} - FINAL";
        // A JSON node can have only one parent, so the entries can be put into a document only
        // once.
        string text = JsonHelper.ToText(new JsonObject
        {
            ["meta_user"] = Device.OperatingSystem,
            ["meta_cpu_count"] = Environment.ProcessorCount,
            ["traceEvents"] = new JsonArray([.. essentialsLoadingServices.ChromeTraceEvents, .. finalLoadingServices.ChromeTraceEvents]),
        });
        DataFolder.Write(DataFolder.File("chrome-trace.json"), Encoding.UTF8.GetBytes(text));
        EngineLog.Info($"### Chrome Trace Dump ###\n{text}");
    }

    /// <summary>
    /// An exception from the step is thrown directly, not stored in the task, and reaches the catch
    /// in LoadingServicesCollection.Start.
    /// </summary>
    static Task Done(Action step)
    {
        step();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Evaluated lazily, so a dependency that is no service throws only when the enumeration
    /// reaches it. One finished service that derives from or implements the type is enough to meet
    /// a dependency.
    /// </summary>
    IEnumerable<Type> UnmetDependencies(InitServiceData record) => record.Dependencies.Where(dependency =>
    {
        if (!typeof(IService).IsAssignableFrom(dependency))
            throw new InvalidOperationException(
                $"{dependency.FullName} service dependency is not assignable from {nameof(IService)}! (interface might be getting stripped)");
        return !initCompleteServices.Any(dependency.IsInstanceOfType);
    });

    /// <summary>Logs the services as a tree of their dependencies. A service that two others need is marked as circular, too.</summary>
    static void LogDependencies(List<InitServiceData> records)
    {
        var text = new StringBuilder();
        // Each root gets a fresh set, so marks don't carry over from one tree to the next. The
        // tree reads the attribute, so dependencies added through InitPrecedes don't appear.
        foreach (var record in records) Append(record.ServiceType, 0, []);
        EngineLog.Info($"ServiceProvider@ Found {records.Count} service types \n{text.ToString().Trim()}");

        void Append(Type type, int depth, HashSet<Type> seen)
        {
            text.Append('\n').Append('\t', depth).Append(depth > 0 ? "-" : "").Append(type.Name);
            // Stopping at a type already seen is what ends the recursion on a real cycle.
            if (!seen.Add(type)) text.Append(" # CIRCULAR DEPENDENCY");
            else
                foreach (var dependency in type.GetCustomAttribute<DependsOnAttribute>()?.Types ?? []) Append(dependency, depth + 1, seen);
        }
    }

    /// <summary>
    /// Reached when nothing is ready and nothing is running. That also happens when a dependency is
    /// not among the services to start, so the list of unmet types matters more than the word
    /// circular.
    /// </summary>
    InvalidOperationException CircularDependency(List<InitServiceData> waiting)
    {
        string message = "ServiceProvider@ Circular dependency detected. Unable to initialise services: "
            + string.Join(", ", waiting.Select(record => record.ServiceType.Name));
        foreach (var record in waiting)
            message += $"\n{record.ServiceType.Name} is waiting on {string.Join(", ", UnmetDependencies(record).Select(type => type.Name))}";
        return new InvalidOperationException(message);
    }
}
