namespace Lumavale.Framework;

/// <summary>
/// Lives from the first scene to the end of the game. It lets the retries of all backend calls run, one a frame, and warns about
/// services whose start takes suspiciously long.
/// </summary>
public sealed class GameStartup : Component
{
    const float FirstLook = 30, LookAgain = 5, LongStep = 20; // in seconds

    /// <summary>The start-up steps that are under way, and since when.</summary>
    readonly Dictionary<IService, (string Step, float Start)> serviceInitSteps = [];

    /// <summary>Seconds of the start in which no panel was open, because the player may take their time over a popup.</summary>
    float workSeconds;

    /// <summary>The template that tells the player that the game could not start. It is loaded only then.</summary>
    public string FailureScreen { get; set; } = "";

    protected override void OnCreate()
    {
        Object.SetParent(null);
        Scenes.Keep(Object);
        Input.AllowsManyFingers = false;
        ServiceProvider.OnServiceInitEssentialsStart += service => Begin(service, "Service Initialization");
        ServiceProvider.OnServiceInitEssentialsComplete += (service, _) => serviceInitSteps.Remove(service);
        ServiceProvider.OnServiceInitFinalStart += service => Begin(service, "Service Initialization Final");
        ServiceProvider.OnServiceInitFinalComplete += (service, _) => serviceInitSteps.Remove(service);
        if (FailureScreen != "") GameFrameworkBootstrapper.StartFailed += _ => Assets.Load<SceneObject>(FailureScreen).Instantiate();
        Watch().Forget("Watching the start of the services");
    }

    protected override void OnUpdate()
    {
        RetryPolicyQueue.ProcessRetries();
        if (Service.TryGet<IUIPanelService>() is not UIPanelService { ActivePanels.Count: > 0 }) workSeconds += Time.UnscaledDelta;
    }

    void Begin(IService service, string phase) => serviceInitSteps[service] = ($"{phase}: {service.GetType().Name}", workSeconds);

    async Task Watch()
    {
        if (!ServiceProvider.Ready) await Wait.Until(() => ServiceProvider.Ready);
        for (float pause = FirstLook; ; pause = LookAgain)
        {
            await Wait.Seconds(pause);
            if (serviceInitSteps.Count == 0) return;
            foreach (var (step, start) in serviceInitSteps.Values)
                if (workSeconds - start > LongStep) EngineLog.Warning($"Service possible softlock -> {step}");
        }
    }
}
