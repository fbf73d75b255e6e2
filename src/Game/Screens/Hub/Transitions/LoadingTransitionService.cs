namespace Lumavale.Screens.Hub;

/// <summary>Runs a load behind a wipe or a still of the screen, and collects the garbage while nobody can see the game stumble.</summary>
public sealed class LoadingTransitionService : IServiceStandard, ILoadingTransitionService
{
    const float HangSeconds = .1f, SecondsBetweenReleases = 5;

    PictureTarget? rapidTransitionSnapshot;
    double resourcesLastReleasedTime;
    /// <summary>Transitions that overlap share one cover; the last of them lifts it.</summary>
    int loadsUnderWipe;

    public bool UnloadResourcesOnTransition { get; set; } = true;

    static UIPanelService uiPanelService => Service.Get<UIPanelService>();

    static PNL_RapidSceneTransitionEffect Still => uiPanelService.GetPanel<PNL_RapidSceneTransitionEffect>(UIPanelIds.RapidSceneTransitionEffect);

    public void InitEssentials() { }

    public void InitFinal() { }

    public Task ShowLoadingTransition(Func<Task> loadTask, LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default) =>
        RunSceneTransition(transitionId, type, allowFadeout: true, loadTask);

    /// <param name="allowFadeout">Off: the cover stays until <see cref="AllowTransitionFadeOut"/>, unless the load fails.</param>
    public async Task RunSceneTransition(LoadingTransitionId transitionId, LoadingTransitionType type, bool allowFadeout, Func<Task> loadTask)
    {
        double start = Time.UnscaledNow;
        EventManager.Fire(this, new StartLoadingTransitionEvent(transitionId, GC.GetTotalMemory(false)));
        await (type == LoadingTransitionType.Rapid ? ShowRapidTransition(loadTask, allowFadeout) : ShowWipe(loadTask, transitionId, allowFadeout));
        if (allowFadeout) EventManager.Fire(this, new FinishLoadingTransitionEvent(transitionId, GC.GetTotalMemory(false), (float)(Time.UnscaledNow - start)));
    }

    public Task ShowTransition(LoadingTransitionId transitionId, LoadingTransitionType type = LoadingTransitionType.Default) =>
        ShowLoadingTransition(() => Task.CompletedTask, transitionId, type);

    /// <summary>The work begins at once, behind a still of what the player sees now.</summary>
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
        var style = transitionId < LoadingTransitionId.LogInNewUser ? TransitionStyles.Match3 : TransitionStyles.Default;
        PNL_SceneTransitionEffect.ShowRandomTransition(hangDuration: HangSeconds, autoFadeOut: false, onFadeOutCompleted: covered.SetResult, style: style);
        loadsUnderWipe++;
        bool isHeld = false;
        try
        {
            await covered.Task;
            await loadTask();
            UnloadResources();
            await Wait.NextFrame(); // the long frame of the load must not count as part of the uncovering
            isHeld = !allowFadeOut;
        }
        finally
        {
            if (--loadsUnderWipe == 0 && !isHeld) PNL_SceneTransitionEffect.AllowFadeOut();
        }
    }

    async Task RemoveSnapshot()
    {
        if (rapidTransitionSnapshot is not { } snapshot) return;
        await Wait.NextFrame(); // the long frame of the load would be all of the fade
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
        // Only the shells of what was finalised are left: nobody need wait for them.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        NativeHeap.Trim();
    }
}
