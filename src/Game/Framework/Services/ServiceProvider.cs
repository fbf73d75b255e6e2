namespace Lumavale.Framework;

/// <summary>
/// Owns all services for as long as the game runs. It starts them in two phases (see <see cref="InitServicesAsync"/>) and finds them; most callers use
/// <see cref="Service"/> for that. Main thread only.
/// </summary>
[NotPatchable]
public sealed partial class ServiceProvider
{
    static Action? forgetServices;

    /// <summary>The services by their class, base classes and interfaces. When several have the same key, the last one that started is found.</summary>
    readonly Dictionary<Type, IService> serviceLookup = [];

    /// <summary>All services, in the order in which they were made.</summary>
    readonly List<IService> services = [];

    /// <summary>The services whose essentials are done.</summary>
    readonly HashSet<IService> initCompleteServices = [];

    readonly List<(Type Type, Action Callback)> serviceInitialisedCallbacks = [];
    readonly GameSettings gameSettings;
    readonly bool includeTestServices;
    bool allServicesInitialised;

    public ServiceProvider(GameSettings gameSettings, bool includeTestServices = false)
    {
        this.gameSettings = gameSettings;
        this.includeTestServices = includeTestServices;
        Instance = this;
    }

    public static ServiceProvider? Instance { get; private set; }

    public static bool Ready => Instance != null;

    /// <summary>The share of services whose essentials are done; NaN while there are no services yet.</summary>
    public static float PercentServicesLoaded => Instance == null ? 0 : (float)Instance.initCompleteServices.Count / Instance.services.Count;

    static ServiceProvider Existing => Instance ?? throw new InvalidOperationException("No service provider has yet been created");

    public static T GetService<T>() where T : class => ServiceCache<T>.Instance ?? Keep((T)GetService(typeof(T)));

    public static T? TryGetService<T>() where T : class =>
        ServiceCache<T>.Instance ?? (TryGetService(typeof(T)) is T service ? Keep(service) : null);

    public static IService GetService(Type type) =>
        Existing.serviceLookup.GetValueOrDefault(type) ?? throw new InvalidOperationException($"No initialised service found of type {type.FullName}");

    public static IService? TryGetService(Type type) => Instance?.serviceLookup.GetValueOrDefault(type);

    public static T[] GetServices<T>() where T : class => [.. Existing.services.OfType<T>()];

    /// <summary>True once the service has finished its essentials. Its final step may be still to come.</summary>
    public static bool ServiceFullyInitialised<T>() where T : class => ServiceFullyInitialised(typeof(T));

    public static bool ServiceFullyInitialised(Type type) =>
        TryGetService(type) is { } service && Instance!.initCompleteServices.Contains(service);

    /// <summary>Calls back with the service once its essentials are done, or at once when they are done already.</summary>
    public static void OnInitialised<T>(Action<T> callback) where T : class
    {
        // Once all services are there, one that is missing throws: nobody would ever call back.
        if (Existing.allServicesInitialised || ServiceFullyInitialised<T>()) callback(GetService<T>());
        else Existing.serviceInitialisedCallbacks.Add((typeof(T), () => callback(GetService<T>())));
    }

    public static Task<T> OnInitialisedAsync<T>() where T : class
    {
        var found = new TaskCompletionSource<T>();
        OnInitialised<T>(service => found.TrySetResult(service));
        return found.Task;
    }

    static T Keep<T>(T service) where T : class
    {
        ServiceCache<T>.Instance = service;
        forgetServices += static () => ServiceCache<T>.Instance = null;
        return service;
    }

    [BeforeFirstScene]
    static void Init()
    {
        Instance = null;
        forgetServices?.Invoke();
        forgetServices = null;
        OnServiceInitEssentialsStart = null;
        OnServiceInitEssentialsComplete = null;
        OnServiceInitFinalStart = null;
        OnServiceInitFinalComplete = null;
    }

    void RegisterService(IService service)
    {
        var type = service.GetType();
        if (serviceLookup.ContainsKey(type))
            throw new InvalidOperationException($"Attempt to register same service type twice: {type.FullName}");
        for (var key = type; key != null && key != typeof(object); key = key.BaseType) serviceLookup[key] = service;
        foreach (var key in type.GetInterfaces()) serviceLookup[key] = service;
    }

    /// <summary>The service that was last found for a type.</summary>
    static class ServiceCache<T> where T : class
    {
        public static T? Instance;
    }
}
