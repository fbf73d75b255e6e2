/*
 * Drives the launcher and keeps a record of how each step went. InitEssentials subscribes to the
 * launcher's events, runs the generated queue to its end and then logs the steps grouped by stage.
 * Meanwhile the three handlers update stepTrackers and stepRecorders, which are keyed by step.
 * InitFinal removes the handlers again, so it belongs after InitEssentials.
 */
using Lumavale.Match3;

namespace Lumavale.Services;

/// <summary>The first service of all: it runs the launch of the outside services, times each step, and is done when the launch is.</summary>
public sealed class LaunchAllExternalToolsService : Component, IServiceAsync, IServicePriority, ILoadingScreenService
{
    const string LogPrefix = "[LaunchAllExternalToolsService]:";

    /// <summary>
    /// Filled when a step starts. The finish and error handlers index it without a check, so they
    /// rely on Run raising the started event first.
    /// </summary>
    readonly Dictionary<LaunchStep, StartupStepRecorder> stepRecorders = [];
    /// <summary>Begins with the steps that are reported if they never start; the others join when they start.</summary>
    readonly Dictionary<LaunchStep, LaunchStepStages> stepTrackers =
        new[] { LaunchStep.Cmp, LaunchStep.Adjust, LaunchStep.Firebase, LaunchStep.Analytics, LaunchStep.Qonversion, LaunchStep.Facebook }
            .ToDictionary(step => step, _ => LaunchStepStages.NotStarted);

    public enum LaunchStepStages { NotStarted, Started, Finished, Error }

    public required LaunchAllExternalTools Launcher { get; set; }

    public CmpDebugSettings? CmpDebugSettings { get; set; }

    /// <summary>
    /// Means that the queue has been worked through, not that the steps succeeded. It stays false
    /// in a test level.
    /// </summary>
    public bool LaunchComplete { get; private set; }

    public int ServicePriority => 100000;

    public string EssentialsLoadingMessage => "Launching Tools";

    public string LoadingScreenMessage => EssentialsLoadingMessage;

    /// <summary>0 until the player has answered the consent platform, then 1.</summary>
    public float PercentComplete { get; private set; }

    public async Task InitEssentials()
    {
        // Leaves before subscribing, so nothing is launched. InitFinal may still run, since
        // removing a handler that was never added does nothing.
        if (Match3TestLevel.IsInTestLevel) return;
        // The launcher would otherwise run a queue of its own from OnStart, and the steps would
        // run twice.
        if (Launcher.LaunchOnStart)
            throw new InvalidOperationException($"{LogPrefix} _launchAllExternalTools should not be configured to automatically launch on start; "
                + "it should be launched manually by this service.");
        Launcher.OnLaunchStepStarted += OnLaunchStepStarted;
        Launcher.OnLaunchStepFinished += OnLaunchStepFinished;
        Launcher.OnLaunchStepError += OnLaunchStepError;
        EngineLog.Info($"{LogPrefix} Launching all external tools.");
        // Only the consent settings are given, so the rest falls back to the defaults: no consent
        // to analytics collection, the Production environment and no kid mode override. The
        // setting for uncaught exceptions keeps its value.
        Launcher.InitValues(CmpDebugSettings);
        var steps = Launcher.GenerateSteps();
        EngineLog.Info($"{LogPrefix} Awaiting CustomAutomaticMethod completion.");
        await Launcher.CustomAutomaticMethod(steps);
        EngineLog.Info($"{LogPrefix} Finished awaiting CustomAutomaticMethod completion.");
        EngineLog.Info($"{LogPrefix} Finished launching all external tools.");
        LaunchComplete = true;

        // Att and MaxSdk raise no events, so they appear in none of these lists. A step that
        // GenerateSteps leaves out, such as Adjust with AutoStart, stays NotStarted and is listed
        // as an error.
        List(LaunchStepStages.NotStarted, "were not started", EngineLog.Error);
        List(LaunchStepStages.Started, "have not finished", EngineLog.Error);
        List(LaunchStepStages.Error, "experienced errors", EngineLog.Error);
        List(LaunchStepStages.Finished, "have finished", EngineLog.Info);
    }

    public Task InitFinal()
    {
        Launcher.OnLaunchStepStarted -= OnLaunchStepStarted;
        Launcher.OnLaunchStepFinished -= OnLaunchStepFinished;
        Launcher.OnLaunchStepError -= OnLaunchStepError;
        return Task.CompletedTask;
    }

    void OnLaunchStepStarted(LaunchStep step)
    {
        EngineLog.Info($"{LogPrefix} {step} step started.");
        stepTrackers[step] = LaunchStepStages.Started;
        string name = step switch { LaunchStep.Att => "ATTPrompt", LaunchStep.Cmp => "CMPPrompt", _ => $"{step}" };
        stepRecorders[step] = new StartupStepRecorder("Analytics", name);
    }

    void OnLaunchStepFinished(LaunchStep step)
    {
        EngineLog.Info($"{LogPrefix} {step} step finished.");
        if (step == LaunchStep.Cmp) PercentComplete = 1;
        // An error that was already recorded is kept, so a finish can't hide it.
        if (stepTrackers[step] != LaunchStepStages.Error) stepTrackers[step] = LaunchStepStages.Finished;
        stepRecorders[step].SendComplete();
    }

    void OnLaunchStepError(LaunchStep step, string message)
    {
        EngineLog.Error($"{LogPrefix} The {step} step experienced an error: {message}");
        stepTrackers[step] = LaunchStepStages.Error;
        stepRecorders[step].SendFail();
    }

    /// <summary>
    /// Logs one line for the whole stage, such as "The following steps experienced errors:
    /// Firebase", and nothing when no step is in it.
    /// </summary>
    void List(LaunchStepStages stage, string what, Action<string> log)
    {
        if (stepTrackers.ContainsValue(stage))
            log($"{LogPrefix} The following steps {what}: {string.Join(", ", stepTrackers.Keys.Where(step => stepTrackers[step] == stage))}");
    }
}
