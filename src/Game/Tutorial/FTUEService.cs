using System.Runtime.ExceptionServices;
using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.Tutorial;

/// <summary>
/// Loads the tutorial's sections and runs one at a time. The player's record has a character for each section, which tells whether it is completed.
/// Screens start their own sections; <c>FTUEService.Levels.cs</c> starts those of levels.
/// </summary>
[DependsOn(typeof(ServerService), typeof(DeltaConfigService), typeof(Match3LevelService), typeof(FirebaseRemoteConfigService))]
public sealed partial class FTUEService : Component, IFTUEService, IServiceAsync
{
    const string SectionFolder = "tutorial/sections";

    readonly List<FTUESection> ftueSections = [];
    CancellationTokenSource? cancelFTUESource;

    /// <summary>The record of a player who has completed all sections. Its first character stands for no section.</summary>
    public static string AllCompleted { get; } = new('1', (int)Enum.GetValues<FTUESectionId>().Max() + 1);

    public static FTUEService Instance => Service.Get<FTUEService>();

    public string EssentialsLoadingMessage => "Loading FTUE Sections";

    public IReadOnlyList<FTUESection> Sections => ftueSections;

    [NotAuthored]
    public FTUESection? ActiveFTUESection { get; private set; }

    public FTUESectionId? ActiveFTUE => ActiveFTUESection?.SectionId;

    public bool FTUEActive => ActiveFTUESection != null;

    public IFTUEStep? ActiveStep => ActiveFTUESection?.ActiveStep;

    [NotAuthored]
    public bool FTUEEnabled { get; private set; } = true;

    /// <summary>What a developer has asked for with the <see cref="AltFTUEDebugToggler"/>; null for nothing. No section reads it.</summary>
    [NotAuthored]
    public bool? ForceAltFTUE { get; private set; }

    /// <summary>The split tests that the player takes part in.</summary>
    public static string[] ABVariants =>
        IRemoteConfigService.Find(RemoteConfigKeys.SplitTestName)?.StringValue?.Split(',', StringSplitOptions.RemoveEmptyEntries) ?? [];

    public async Task InitEssentials()
    {
        // A level that is played alone has no tutorial to wait for.
        LevelFTUEStarted = Match3TestLevel.IsInTestLevel;
        LevelFTUEComplete = Match3TestLevel.IsInTestLevel;
        if (Match3TestLevel.IsInTestLevel) return;
        var step = new StartupStepRecorder("Service Initialization Essentials", nameof(FTUEService));
        await ReLoadFTUESections();
        ListenToLevels();
        step.SendComplete();
    }

    public Task InitFinal() => Task.CompletedTask;

    public void ToggleFTUEEnabled(bool isEnabled) => FTUEEnabled = isEnabled;

    public void ToggleForceAltFTUE(bool isForced) => ForceAltFTUE = isForced;

    public Task ReLoadFTUESections()
    {
        var all = Assets.LoadAll<FTUESection>(SectionFolder).ToList();
        string[] tags = ABVariants;
        ftueSections.Clear();
        ftueSections.AddRange(all.Where(section => !section.IsABVariant));
        foreach (var variant in all.Where(section => section.IsABVariant && section.ShouldUseABVariant(tags)))
        {
            ftueSections.RemoveAll(section => section.SectionId == variant.SectionId);
            ftueSections.Add(variant);
        }
        return Task.CompletedTask;
    }

    public bool HasCompletedFTUE(FTUESectionId section) =>
        Match3TestLevel.IsInTestLevel || ServerService.User.CoreData.CompletedFTUEs.ElementAtOrDefault((int)section) == '1';

    /// <summary>Changes the player's record, and saves nothing.</summary>
    public void MarkFTUELocallyCompleted(FTUESectionId section, bool isCompleted)
    {
        var record = ServerService.User.CoreData;
        char[] marks = record.CompletedFTUEs.PadRight((int)section + 1, '0').ToCharArray();
        marks[(int)section] = isCompleted ? '1' : '0';
        record.CompletedFTUEs = new string(marks);
    }

    public async Task RunFTUE(FTUESectionId id, bool runIfAlreadyCompleted, bool saveCoreDataOnComplete)
    {
        if (!FTUEEnabled || FTUEActive || FindSection(id) is not { } section) return;
        bool wasCompleted = HasCompletedFTUE(id);
        if (wasCompleted && !runIfAlreadyCompleted) return;

        var source = new CancellationTokenSource();
        cancelFTUESource = source;
        // The section is set before the event, as listeners ask which one is running.
        ActiveFTUESection = section;
        EventManager.Fire(this, new StartedFTUEEvent($"{id}", (int)id));
        double start = Time.UnscaledNow;
        var failure = await Run(section, source);
        float duration = (float)(Time.UnscaledNow - start);

        // A section that has failed or was cancelled counts as completed, too, so that it never stands in the player's way twice.
        if (!wasCompleted) await Remember(id, saveCoreDataOnComplete || section.RequiresImmediateSave);
        EventManager.Fire(this, new CompletedFTUEEvent($"{id}", (int)id, duration));
        failure?.Throw();
    }

    public void CancelFTUE(bool markAsComplete, bool forceClear)
    {
        // RunFTUE marks a cancelled section in any case, but only later.
        if (markAsComplete && ActiveFTUE is { } running) MarkFTUELocallyCompleted(running, true);
        cancelFTUESource?.Cancel();
        FTUEStep.HideOverlays();
        if (forceClear) ActiveFTUESection = null;
    }

    FTUESection? FindSection(FTUESectionId? id)
    {
        foreach (var section in ftueSections)
            if (section.SectionId == id) return section;
        return null;
    }

    /// <summary>Runs a section. Returns the error or the cancellation that has ended it early; otherwise null.</summary>
    async Task<ExceptionDispatchInfo?> Run(FTUESection section, CancellationTokenSource source)
    {
        string task = $"FTUE Section: {section.SectionId}";
        ExceptionDispatchInfo? failure = null;
        Log.TaskStart(Log.Severity.Trace, nameof(FTUEService), task);
        try { await section.RunSection($"{section.SectionId}", (int)section.SectionId, source.Token); }
        catch (Exception error)
        {
            if (error is not OperationCanceledException) EngineLog.Exception(error, task);
            failure = ExceptionDispatchInfo.Capture(error);
        }
        Log.TaskComplete(Log.Severity.Trace, nameof(FTUEService), task);

        // After a forced end the screen may belong to the next section already.
        if (cancelFTUESource != source) return failure;
        ActiveFTUESection = null;
        cancelFTUESource = null;
        FTUEStep.HideOverlays();
        if (failure != null) Service.Get<IMatch3Service>().BoardUI?.ToggleInputEnabled(true);
        return failure;
    }

    /// <summary>Marks a section as completed. If that can't be saved now, it goes with the next save.</summary>
    async Task Remember(FTUESectionId id, bool saves)
    {
        await PlayFabServerAdapter.WaitForPlayFabLock();
        MarkFTUELocallyCompleted(id, true);
        if (!saves) return;
        await AsyncCall.TrySaveProgress(
            () => ServerService.User.SaveCoreDataAsync($"FTUE {id} completed"), AsyncCall.LoadingScreenType.None, rethrowException: false);
    }
}
