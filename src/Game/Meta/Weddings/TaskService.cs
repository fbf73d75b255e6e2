using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.Meta;

/// <summary>
/// Knows the current wedding and its tasks, and runs the purchase of a task. It keeps no copy of the player's record. Stars, coins and completed
/// tasks change with the backend's answer to a purchase.
/// </summary>
[DependsOn(typeof(ServerService), typeof(IDeltaConfigService))]
public sealed partial class TaskService : Component, ITaskService, IServiceAsync, IServicePriority
{
    const float AdmireSeconds = .5f, PreloadRetrySeconds = 5;

    Task saveTask = Task.CompletedTask;

    /// <summary>Particles that fly from a new decoration to the task button.</summary>
    public required ReusedBurstParticle taskFlyoutParticles { get; set; }
    public required ReusedBurstParticle taskButtonImpactPFX { get; set; }
    public Curve taskFlyoutCurve { get; set; } = Curve.EaseInOut(0, 0, 1, 1);
    public float taskFlyoutSpeed { get; set; } = 1;

    public string EssentialsLoadingMessage => "Updating data";
    public string FinalLoadingMessage { get; set; } = "";

    /// <summary>Early, as the venue waits for this service.</summary>
    public int ServicePriority => 1;

    public QV.EnvironmentSettings Settings => field ??= new();
    public int TaskSceneCount => Settings.Environments.Count;

    /// <summary>The decoration of the task that was started last.</summary>
    [NotAuthored]
    public DecorationItem? ActiveDecoration { get; private set; }

    public bool HasCompletedCurrentTasks => Record.CompletedTasks.Count >= GetCurrentWeddingDecorationItemsTemplate().Count;

    static CoreData Record => ServerService.User.CoreData;
    static EnvironmentService Environments => Service.Get<EnvironmentService>();

    public Task InitEssentials()
    {
        if (!Match3TestLevel.IsInTestLevel && enableWeddingMerge) MergeWedding();
        return Task.CompletedTask;
    }

    public Task InitFinal()
    {
        if (Match3TestLevel.IsInTestLevel) return Task.CompletedTask;
        EventManager.Listen<NotificationEvents.NotificationBuilderRequest>(Event_OnPushNotificationBuilderListRequested);
        PreloadNextEnvironment();
        if (enableStarRetroactiveUpdate) CheckStars();
        return Task.CompletedTask;
    }

    // ---- Weddings ----

    public int GetEnvironmentIndex(string environmentID)
    {
        int index = Settings.Environments.FindIndex(environment => environment.EnvironmentID == environmentID);
        return index >= 0 ? index : throw new ArgumentException("Failed to find environment with ID " + environmentID);
    }

    public bool IsEnvironmentUnlocked(string environmentID) => GetEnvironmentIndex(environmentID) <= Record.WeddingId;

    public bool IsEnvironmentComplete(string environmentID)
    {
        int index = GetEnvironmentIndex(environmentID);
        return index < Record.WeddingId || (index == Record.WeddingId && HasCompletedCurrentTasks);
    }

    public string? GetCurrentWeddingEnvironmentID() => Settings.GetEnvironmentUnclamped(Record.WeddingId)?.EnvironmentID;

    public string GetCurrentVisualWeddingEnvironmentID() => Settings.GetEnvironment(Record.WeddingId).EnvironmentID;

    public string? GetNextWeddingEnvironmentID() => Settings.GetEnvironmentUnclamped(Record.WeddingId + 1)?.EnvironmentID;

    public CachedEnvironmentData? GetCurrentWeddingEnvironmentTemplate() =>
        GetCurrentWeddingEnvironmentID() is { } id ? Environments.GetEnvironmentSceneInfo(id) : null;

    public CachedEnvironmentData? GetNextWeddingEnvironmentTemplate() =>
        GetNextWeddingEnvironmentID() is { } id ? Environments.GetEnvironmentSceneInfo(id) : null;

    public IReadOnlyList<CachedEnvironmentData.Task> GetCurrentWeddingDecorationItemsTemplate() => GetCurrentWeddingEnvironmentTemplate()?.tasks ?? [];

    /// <summary>The venue of the current wedding; null if there is none. Throws when the venue isn't loaded.</summary>
    public EnvironmentScene? GetCurrentWeddingEnvironment()
    {
        if (GetCurrentWeddingEnvironmentID() is not { } id) return null;
        return Environments.GetActiveEnvironmentScene(id) ?? throw new InvalidOperationException("Cannot find environment ID for current task: " + id);
    }

    public IReadOnlyList<DecorationItem> GetCurrentWeddingDecorationItems() => GetCurrentWeddingEnvironment()?.DecorationItems ?? [];

    /// <summary>Fetches the next venue in the background, and keeps trying for as long as it is the next.</summary>
    public void PreloadNextEnvironment()
    {
        if (GetNextWeddingEnvironmentID() is { } id) Preload().Forget(nameof(PreloadNextEnvironment));

        async Task Preload()
        {
            while (GetNextWeddingEnvironmentID() == id)
            {
                try
                {
                    await Environments.DownloadEnvironmentDependencies(id);
                    return;
                }
                catch (Exception error) { EngineLog.Exception(error, "Failed to preload environment! " + id); }
                await Wait.Seconds(PreloadRetrySeconds);
            }
        }
    }

    // ---- One task, in this order ----

    /// <summary>Saves the task with the backend, without waiting for the answer: <see cref="RunTaskAnimation"/> waits for it.</summary>
    public void SaveCompleteTask(DecorationItem decoration)
    {
        bool isFinal = GetCurrentWeddingDecorationItemsTemplate().All(task => task.taskId == decoration.TaskId || task.IsTaskComplete());
        var scene = GetCurrentWeddingEnvironment() ?? throw new InvalidOperationException("Failed to find current wedding environment!");
        var request = new CompleteTask.Request
        {
            TaskID = decoration.TaskId,
            TaskCost = decoration.TaskStarCost,
            TaskCoinReward = decoration.TaskCoinReward,
            WeddingID = Record.WeddingId,
            WeddingName = scene.EnvironmentID,
            IsFinalTask = isFinal,
        };
        if (isFinal)
        {
            request.WeddingCompleteCoinReward = scene.CompleteRewards.coins;
            request.WeddingCompleteBoosterReward = scene.CompleteRewards.rewards;
        }
        EventManager.Fire(this, new TaskCompleteEvent(scene.EnvironmentID, Record.WeddingId, decoration.TaskId, isFinal));
        saveTask = Save(request);
    }

    /// <summary>Begins to show the decoration that was bought.</summary>
    public void StartTask(DecorationItem decoration)
    {
        if (GameFSM.FSM.CurrentState is not StateMachine { Name: "HubWorld" } hub)
            throw new InvalidOperationException($"Error: Tried to start task while current game fsm state is {GameFSM.FSM.CurrentState}");
        ActiveDecoration = decoration;
        Reporting.AppPlatform.LogEvent("complete_task",
            new Dictionary<string, object?> { ["task_id"] = (long)decoration.TaskId, ["wedding_id"] = GetCurrentVisualWeddingEnvironmentID() });
        hub.ChangeState("PlaceTaskDecoration");
    }

    /// <summary>Plays the arrival of the decoration, and waits until the task is saved. Throws if it couldn't be.</summary>
    public async Task RunTaskAnimation()
    {
        var decoration = RequireActiveDecoration();
        var arriving = decoration.PlaySpawnAnimation();
        await Wait.Until(() => arriving.IsCompleted || !decoration.Exists());
        foreach (var sprite in decoration.Object.GetAllBelow<Sprite>()) Environments.PlayPlacementPFX(sprite);
        await Wait.Seconds(AdmireSeconds);
        await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, saveTask);
        if (!decoration.Exists()) throw new InvalidOperationException("The venue has gone while its decoration arrived");
    }

    /// <summary>Flies the decoration's light to the task button, whose bar then fills.</summary>
    public async Task RunTaskButtonFlyout()
    {
        var decoration = RequireActiveDecoration();
        var mainMenu = (IPNL_MainMenu)Service.Get<IUIPanelService>().GetPanel(UIPanelIds.HubWorld);
        await decoration.ShowTaskFlyout(taskFlyoutParticles, mainMenu.TaskButtonContainer, taskFlyoutCurve, taskFlyoutSpeed);
        taskButtonImpactPFX.BurstParticlesAtPosition(mainMenu.TaskButtonContainer.Position);
        mainMenu.PlayTaskButtonSquidgeAnimation();
        await mainMenu.PlayTaskBarFillAnim();
    }

    static async Task Save(CompleteTask.Request request)
    {
        var before = ServerService.User.Inventory!;
        await ServerService.User.SaveProgress(CompleteTask.FunctionName, request, AsyncCall.LoadingScreenType.None);
        if (Service.TryGet<IQVAnalyticsService>() is not { } analytics) return;
        // The stars that were paid, and also the coins that the task has brought.
        var traded = analytics.ProductCurrencyFromInventoryChange(before, ServerService.User.Inventory!);
        analytics.RecordTransaction("sceneTask", "sceneTask", isSink: false, TransactionKind.TRADE, received: new AnalyticsProduct(), spent: traded);
    }

    DecorationItem RequireActiveDecoration() => ActiveDecoration ?? throw new InvalidOperationException("No active decoration found to play task animation!");
}
