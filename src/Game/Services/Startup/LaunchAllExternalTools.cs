namespace Lumavale.Services;

/// <summary>
/// Starts the outside services one after another, in an authored order, and tells how each step went. No step waits for ever: a service that
/// fails or stays silent is reported, and the launch goes on.
/// </summary>
[NotPatchable]
public sealed partial class LaunchAllExternalTools : Component
{
    static readonly LaunchStep[] UsualOrder =
    [
        LaunchStep.DebugUser, LaunchStep.Att, LaunchStep.Cmp, LaunchStep.Adjust, LaunchStep.Firebase, LaunchStep.Analytics, LaunchStep.UpdateIds,
        LaunchStep.MaxSdk, LaunchStep.Qonversion, LaunchStep.Facebook,
    ];

    CmpDebugSettings? cmpDebugSettings;
    bool collectAnalyticsDataConsent;
    LaunchEnvironment launchEnvironment = LaunchEnvironment.Production;
    bool? kidModeOverride;
    int stepIterator;

    public event Action<LaunchStep>? OnLaunchStepStarted, OnLaunchStepFinished;

    public event Action<LaunchStep, string>? OnLaunchStepError;

    /// <summary>Raised when the game knows whether this is a developer's device, and passes the answer.</summary>
    public event Action<bool>? DebugUserUpdate;

    public bool LaunchOnStart { get; set; }

    public bool CrashlyticsReportUncaughtExceptionsAsFatal { get; set; } = true;

    public StoredAdjustConfig AdjustConfig { get; set; } = new();

    /// <summary>Only shown to developers: the adverts are started by their own service.</summary>
    public StoredMaxSdkConfig MaxConfig { get; set; } = new();

    public StoredQonversionConfig QonversionConfig { get; set; } = new();

    /// <summary>The web address of the list of developers' devices.</summary>
    public string DebugIdConfigLocation { get; set; } = "";

    /// <summary>Longest wait for each service's id; 0 or less for no limit.</summary>
    public float SecondsBeforeIdUpdatesTimeout { get; set; } = 10;

    /// <summary>How long any step but UpdateIds waits for its service. Time spent on a consent form doesn't count.</summary>
    public float SecondsBeforeStepTimeout { get; set; } = 5;

    public LaunchStep[] StepOrder { get; set; } = [.. UsualOrder];

    [NotAuthored]
    public bool IsDebugUser { get; set; }

    public string FirebaseId { get; private set; } = "firebaseIdUnset";

    public string AnalyticsId { get; private set; } = "analyticsIdUnset";

    public string AdjustId { get; private set; } = "adjustIdUnset";

    public void InitValues(
        CmpDebugSettings? cmpDebugSettings, bool collectAnalyticsDataConsent = false, LaunchEnvironment launchEnvironment = LaunchEnvironment.Production,
        bool? kidModeOverride = null, bool? reportUncaughtExceptionsAsFatal = null)
    {
        this.cmpDebugSettings = cmpDebugSettings;
        this.collectAnalyticsDataConsent = collectAnalyticsDataConsent;
        this.launchEnvironment = launchEnvironment;
        this.kidModeOverride = kidModeOverride;
        CrashlyticsReportUncaughtExceptionsAsFatal = reportUncaughtExceptionsAsFatal ?? CrashlyticsReportUncaughtExceptionsAsFatal;
    }

    public void SetConfigs(StoredAdjustConfig? adjustConfig, StoredMaxSdkConfig? maxConfig, StoredQonversionConfig? qonversionConfig)
    {
        AdjustConfig = adjustConfig ?? AdjustConfig;
        MaxConfig = maxConfig ?? MaxConfig;
        QonversionConfig = qonversionConfig ?? QonversionConfig;
    }

    /// <summary>The authored order, without doubles and with the steps that others need.</summary>
    public Queue<LaunchStep> GenerateSteps()
    {
        var queue = new Queue<LaunchStep>();
        foreach (var step in StepOrder)
        {
            if (!Enum.IsDefined(step)) throw new ArgumentOutOfRangeException(nameof(step), step, null);
            if (step == LaunchStep.Adjust && AdjustConfig.AutoStart) continue;
            if (queue.Contains(step))
            {
                EngineLog.Error($"Step {step} exists in launch order more than once! Skipping second time.");
                continue;
            }
            // This can add the ATT step several times, but the step does nothing.
            if (step != LaunchStep.DebugUser && !StepOrder.Contains(LaunchStep.Att)) Force(LaunchStep.Att, "ATT step has been forced into queue");
            if (step is LaunchStep.MaxSdk or LaunchStep.Qonversion && !queue.Contains(LaunchStep.UpdateIds))
                Force(LaunchStep.UpdateIds, "Update IDs step has been forced into the queue");
            LaunchStep[] stepsWithIds = [LaunchStep.Adjust, LaunchStep.Firebase, LaunchStep.Analytics];
            if (step == LaunchStep.UpdateIds && !stepsWithIds.All(queue.Contains))
                EngineLog.Warning("Update IDs step depends on Adjust, Analytics, and Firebase! If these have not been initialized manually "
                    + "you may encounter issues with IDs not being displayed correctly.");
            queue.Enqueue(step);

            void Force(LaunchStep needed, string what)
            {
                queue.Enqueue(needed);
                EngineLog.Warning($"{what} as it is required for the current step {step}.");
            }
        }
        return queue;
    }

    public async Task CustomAutomaticMethod(Queue<LaunchStep> queue)
    {
        while (queue.TryDequeue(out var step)) await Run(step);
    }

    /// <summary>Lets a caller go through the authored order step by step. False after the last step.</summary>
    public bool GetNextStep(out Func<Task>? routine, out LaunchStep step)
    {
        bool hasNext = stepIterator < StepOrder.Length;
        var next = hasNext ? StepOrder[stepIterator++] : default;
        step = next;
        routine = hasNext ? () => Run(next) : null;
        return hasNext;
    }

    public void ResetGetNextStep() => stepIterator = 0;

    /// <summary>Launches in the usual order, whatever is authored; only the analytics step can be left out. The game doesn't launch like this.</summary>
    public Task SlowAutomaticLaunch(
        bool collectAnalyticsDataConsent, LaunchEnvironment launchEnvironment, bool? kidModeOverride = null, bool? reportUncaughtExceptionsAsFatal = null)
    {
        InitValues(null, collectAnalyticsDataConsent, launchEnvironment, kidModeOverride, reportUncaughtExceptionsAsFatal);
        return CustomAutomaticMethod(new Queue<LaunchStep>(UsualOrder.Where(step => step != LaunchStep.Analytics || StepOrder.Contains(step))));
    }

    protected override void OnStart()
    {
        FirstLaunchTimeStamp(); // stores it
        if (LaunchOnStart) CustomAutomaticMethod(GenerateSteps()).Forget("Launching the outside services");
    }
}
