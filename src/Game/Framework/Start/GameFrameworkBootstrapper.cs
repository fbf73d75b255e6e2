using System.Reflection;

namespace Lumavale.Framework;

/// <summary>
/// Runs the game's framework: it builds the root state machine from what every feature adds to it, starts that machine and then the services, and
/// ticks the machine once a frame. It lives as long as the game.
/// </summary>
public sealed class GameFrameworkBootstrapper : Component
{
    static StateMachine? gameStateMachine;

    /// <summary>Raised when the game can't start.</summary>
    public static event Action<Exception>? StartFailed;

    /// <summary>True once every service has finished both steps of its start.</summary>
    public static bool FrameworkInitialised { get; private set; }

    public static GameFrameworkBootstrapper? Instance { get; private set; }

    public GameSettings? GameSettings { get; set; }

    /// <summary>False when other code calls <see cref="InitFrameworkAsync"/>.</summary>
    public bool InitOnAwake { get; set; } = true;

    protected override void OnCreate()
    {
        Scenes.Keep(Object);
        Instance = this;
        if (InitOnAwake) Start().Forget();
    }

    protected override void OnUpdate() => gameStateMachine?.UpdateStateMachine();

    protected override void OnDestroy() => gameStateMachine?.StopStateMachine();

    async Task Start()
    {
        try
        {
            await InitFrameworkAsync(
                GameSettings ?? throw new InvalidOperationException("gameSettings has not been set on GameFrameworkBootstrapper component"));
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, "The game could not start");
            ReportFailure(error);
        }
    }

    public static async Task InitFrameworkAsync(GameSettings settings)
    {
        var provider = new ServiceProvider(settings);
        gameStateMachine = ConstructFSM(settings).Construct("GameFrameworkRoot");
        GameFSM.SetGameFSM(gameStateMachine);
        if (settings.FSMVerboseLogging) gameStateMachine.SetLogLevel(LogLevel.Verbose);
        gameStateMachine.StartStateMachine();
        if (settings.DrawDebugFSMData) new SceneObject("[GameFrameworkDebugGUI]").Add<GameFrameworkDebugGUI>();

        await provider.InitServicesAsync();
        FrameworkInitialised = true;
        EventManager.Fire(Instance ?? (object)provider, new GameStartupCompleteEvent());
    }

    /// <summary>Collects the states and transitions of all features; see <see cref="FSMContructorAttribute"/>.</summary>
    public static StateMachineConstructor ConstructFSM(GameSettings settings)
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var methods = GameTypes.FindAll(settings.FSMConstructTypes)
            .SelectMany(type => type.GetMethods(anyStatic))
            .Select(method => (Method: method, Mark: method.GetCustomAttribute<FSMContructorAttribute>()))
            .Where(found => found.Mark != null)
            .OrderBy(found => found.Mark!.CallOrder).ThenBy(found => found.Method.DeclaringType!.Name, StringComparer.Ordinal)
            .Select(found => found.Method)
            .ToArray();
        if (Array.Find(methods, method => method.GetParameters() is not [{ } only] || only.ParameterType != typeof(StateMachineConstructor)) is { } wrong)
            throw new InvalidOperationException(
                $"FSM Constructor method {wrong.Name} on {wrong.DeclaringType!.Name} must have a single parameter taking a StateMachineConstructor object");
        if (settings.FrameworkBootstrapperLogging >= LogLevel.Standard)
            EngineLog.Info($"GameFrameworkBootstrapper@ Constructing Game FSM, Found {methods.Length} FSM constructor methods");

        var constructor = new StateMachineConstructor();
        foreach (var method in methods) method.CreateDelegate<Action<StateMachineConstructor>>()(constructor);
        return constructor;
    }

    /// <summary>True when the machine has a state of each of these names.</summary>
    public static bool HasStates(StateMachine fsm, IEnumerable<string>? requiredStates) =>
        requiredStates?.All(name => fsm.States.Any(state => state.Name == name)) ?? true;

    internal static void ReportFailure(Exception error) => StartFailed?.Invoke(error);

    [BeforeFirstScene]
    static void Init()
    {
        gameStateMachine = null;
        FrameworkInitialised = false;
        Instance = null;
        StartFailed = null;
    }
}
