namespace Lumavale.Screens.Hub;

/// <summary>Covers the screen while something loads, with a wipe or a still picture. Behind a wipe it also frees memory, as nobody sees the long frame.</summary>
public sealed class LoadingTransitionService : IServiceStandard, ILoadingTransitionService
{
    const float HangSeconds = .1f, SecondsBetweenReleases = 5;

    PictureTarget? rapidTransitionSnapshot;
    double resourcesLastReleasedTime;
    /// <summary>Number of loads behind the wipe. Transitions that overlap share it, and the last one ends it.</summary>
    int loadsUnderWipe;

    public bool UnloadResourcesOnTransition { get; set; } = true;

    static UIPanelService uiPanelService => Service.Get<UIPanelService>();

    static PNL_RapidSceneTransitionEffect Still => uiPanelService.GetPanel<PNL_RapidSceneTransitionEffect>(UIPanelIds.RapidSceneTransitionEffect);

    public void InitEssentials() { }

    public void InitFinal() { }

    public Task ShowLoadingTransition(Func<Task> loadTask, LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default) =>
        RunSceneTransition(transitionId, type, allowFadeout: true, loadTask);

    /// <param name="allowFadeout">False to keep the screen covered until <see cref="AllowTransitionFadeOut"/>, unless the load fails.</param>
    public async Task RunSceneTransition(LoadingTransitionId transitionId, LoadingTransitionType type, bool allowFadeout, Func<Task> loadTask)
    {
        double start = Time.UnscaledNow;
        EventManager.Fire(this, new StartLoadingTransitionEvent(transitionId, GC.GetTotalMemory(false)));
        await (type == LoadingTransitionType.Rapid ? ShowRapidTransition(loadTask, allowFadeout) : ShowWipe(loadTask, transitionId, allowFadeout));
        if (allowFadeout) EventManager.Fire(this, new FinishLoadingTransitionEvent(transitionId, GC.GetTotalMemory(false), (float)(Time.UnscaledNow - start)));
    }

    public Task ShowTransition(LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default) =>
        ShowLoadingTransition(() => Task.CompletedTask, transitionId, type);

    /// <summary>Starts the work at once, behind a still picture of what the player sees now.</summary>
    public async Task ShowRapidTransition(Func<Task> onTransitionShown, bool allowFadeOut = true)
    {
        if (Display.IsOpen && Camera.Main is { } camera)
        {
            var earlier = rapidTransitionSnapshot;
            rapidTransitionSnapshot = new PictureTarget((int)Display.Size.X, (int)Display.Size.Y);
            camera.DrawTo(rapidTransitionSnapshot);
            Still.SetTransitionTexture(rapidTransitionSnapshot.Picture);
            earlier?.Dispose();
            uiPanelService.Show(UIPanelIds.RapidSceneTransitionEffect);
            uiPanelService.IsBehindStill = true;
        }
        bool isHeld = false;
        try
        {
            await onTransitionShown();
            isHeld = !allowFadeOut;
        }
        finally
        {
            if (!isHeld) RemoveSnapshot().Forget(nameof(ShowRapidTransition));
        }
    }

    public Task AllowTransitionFadeOut()
    {
        PNL_SceneTransitionEffect.AllowFadeOut();
        return RemoveSnapshot();
    }

    async Task ShowWipe(Func<Task> loadTask, LoadingTransitionId transitionId, bool allowFadeOut)
    {
        var covered = new TaskCompletionSource();
        bool isForLevel = transitionId is LoadingTransitionId.EnterMatch3 or LoadingTransitionId.NextMatch3Level or LoadingTransitionId.ExitMatch3;
        var style = isForLevel ? TransitionStyles.Match3 : TransitionStyles.Default;
        // "onFadeOutCompleted" is called when the screen is covered. Without "autoFadeOut" it then stays covered.
        PNL_SceneTransitionEffect.ShowRandomTransition(hangDuration: HangSeconds, autoFadeOut: false, onFadeOutCompleted: covered.SetResult, style: style);
        loadsUnderWipe++;
        bool isHeld = false;
        try
        {
            await covered.Task;
            await loadTask();
            UnloadResources();
            await Wait.NextFrame(); // or the long frame of the load would count as part of the uncovering
            isHeld = !allowFadeOut;
        }
        finally
        {
            loadsUnderWipe--;
            if (loadsUnderWipe == 0 && !isHeld) PNL_SceneTransitionEffect.AllowFadeOut();
        }
    }

    async Task RemoveSnapshot()
    {
        if (rapidTransitionSnapshot is not { } snapshot) return;
        await Wait.NextFrame(); // or the fade would be over within the long frame of the load
        uiPanelService.IsBehindStill = false;
        await Still.FadeOut();
        if (snapshot != rapidTransitionSnapshot) return;
        uiPanelService.Hide(UIPanelIds.RapidSceneTransitionEffect);
        rapidTransitionSnapshot = null;
        snapshot.Dispose();
    }

    void UnloadResources()
    {
        if (!UnloadResourcesOnTransition || Time.UnscaledNow - resourcesLastReleasedTime <= SecondsBetweenReleases) return;
        Picture.ShrinkUnused();
        GarbageCollectAllMemory();
        resourcesLastReleasedTime = Time.UnscaledNow;
    }

    static void GarbageCollectAllMemory()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // This second pass frees what was finalised. Nothing needs to wait for it.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        NativeHeap.Trim();
    }
}
