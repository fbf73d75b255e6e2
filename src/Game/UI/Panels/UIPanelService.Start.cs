/*
 * Starts the panel service and creates its canvases and panels. InitEssentials registers the
 * references in the settings; for each, Register makes only an empty target, queues the panel in
 * staggeredPanels, or creates it at once. InitFinal has to follow, because it waits for the queued
 * panels and initialises those that are not early. In on-demand mode LoadOrGetPanel calls
 * LoadOnDemand when an id is first used, and Unload can remove the panel again. Both ways go
 * through Make and Initialise and fill loadedPanelLookup, where the rest of the service finds its
 * panels.
 */
using System.Diagnostics;

namespace Lumavale.UI;

public partial class UIPanelService
{
    static readonly TimeSpan readingInAFrame = TimeSpan.FromMilliseconds(1);

    readonly List<(UIPanelReference Reference, SceneObject Parent, UIRect Canvas)> staggeredPanels = [];
    /// <summary>
    /// Only MakeGrouped fills this, so panels created on demand have no group, and hiding them
    /// leaves their canvas on.
    /// </summary>
    readonly Dictionary<UIRect, PanelGroup> panelGroups = [];
    readonly HashSet<PanelTag> beingRead = [];
    Task? staggeredLoadTask;
    bool staggeredPanelSkip;

    string IServiceLoadingMessage.EssentialsLoadingMessage => "Loading UI";

    /// <summary>Creates the canvases and the panels, and shows the startup panel.</summary>
    public virtual Task InitEssentials()
    {
        // The method isn't async, so these checks throw at the call itself, before anything is
        // created, and not through the returned task.
        if (settings == null) throw new InvalidOperationException($"UIPanelSettings have not been set on panel manager ({Object.Name})");
        if (panelContainer == null) throw new InvalidOperationException("panelContainer has not been set on UIPanelService");
        if (settings.DefaultCanvas == null) throw new InvalidOperationException("DefaultCanvas has not been set on UIPanelSettings");

        // CreateCanvas takes the camera, so it must be set before the first reference is
        // registered.
        UICamera = settings.SpawnUICamera ? SpawnUICamera(settings, panelContainer) : Camera.Main;
        loadedPanelLookup.Clear();
        var canvases = new Dictionary<UICanvasSettings, UIRect>();
        foreach (var reference in settings.PanelTemplates) Register(reference, settings, CanvasFor(reference, settings, canvases));

        // Goes through a copy, because Init or a handler of onPanelLoaded may make the service add
        // panels. In on-demand mode nothing is loaded yet, and Show below creates and initialises
        // the startup panel itself.
        foreach (var panel in LoadedPanels.ToArray())
            if (IsEarly(panel)) Initialise(panel);
        if (settings.StartupPanel != PanelID.None) Show(settings.StartupPanel);
        if (staggeredPanels.Count > 0) staggeredLoadTask = LoadStaggered();
        return Task.CompletedTask;
    }

    /// <summary>Creates the panels that are still missing, and initialises all.</summary>
    public virtual async Task InitFinal()
    {
        if (staggeredLoadTask != null)
        {
            // Ends the pauses between panels. If 4 of 10 are made and the loop waits for the next
            // frame, it then makes the other 6 without a break. The await also passes on an error
            // from their creation.
            staggeredPanelSkip = true;
            await staggeredLoadTask;
        }
        // Panels that are created on demand are initialised at once.
        foreach (var panel in LoadedPanels.ToArray())
            if (!settings!.LoadPanelsOnDemand && !IsEarly(panel)) Initialise(panel);
        // NavigateBack drops the newest state and shows the one below it, so this is the state to
        // which the first later push can return.
        if (settings!.PushInitialState) PushNavigationState();
    }

    protected override void OnLateUpdate()
    {
        // Without SpawnUICamera, UICamera is the main camera itself and there is nothing to copy.
        if (settings is not { LockUICameraToMainCameraPos: true, SpawnUICamera: true } || !UICamera.Exists() || Camera.Main is not { } mainCamera) return;
        UICamera.Object.Position = mainCamera.Object.Position;
        UICamera.Size = mainCamera.Size;
    }

    static Camera SpawnUICamera(UIPanelSettings settings, SceneObject container)
    {
        if (settings.UICameraTemplate is { } template) return template.Instantiate(container).GetBelow<Camera>()!;
        var camera = new SceneObject("Camera_UI", container) { Layer = "UI" }.Add<Camera>();
        camera.Layers = ["UI"];
        camera.Size = 5;
        camera.Depth = 20;
        return camera;
    }

    /// <summary>Panels without a canvas of their own share one with all others that have the same settings.</summary>
    UIRect CanvasFor(UIPanelReference reference, UIPanelSettings settings, Dictionary<UICanvasSettings, UIRect> canvases)
    {
        // Two references with the default canvas and one with useOwnCanvas give two canvases: the
        // third neither looks in the dictionary nor enters it.
        var canvasSettings = reference.customCanvas ?? settings.DefaultCanvas!;
        if (!reference.useOwnCanvas && canvases.TryGetValue(canvasSettings, out var shared)) return shared;

        var canvas = canvasSettings.CreateCanvas(panelContainer!, UICamera, settings);
        if (canvasSettings.AffectedBySafeArea) canvas.Object.Child(0).Add<UISafeArea>();
        if (reference.useOwnCanvas)
        {
            canvas.Object.Name += " - " + reference.name;
            canvas.Order = reference.sortingOrder;
        }
        else canvases[canvasSettings] = canvas.Object.Rect!;
        return canvas.Object.Rect!;
    }

    void Register(UIPanelReference reference, UIPanelSettings settings, UIRect canvas)
    {
        var id = reference.panelID;
        if (id == PanelID.None) throw new InvalidOperationException($"{reference.name} has no assigned panel id");
        if (loadedPanelLookup.TryGetValue(id, out var other))
            throw new InvalidOperationException(
                $"Duplicate panel ids. Two panel prefabs ({other!.Object.Name} and {reference.name}) are both using the panel id '{id}'");

        var parent = canvas.Object.Child(0);
        panelReferenceLookup[id] = reference;
        if (settings.LoadPanelsOnDemand)
        {
            // The empty target holds the panel's place among its siblings before the panel exists.
            // Raise therefore moves the target and not the panel.
            var target = new SceneObject($"[Target] {reference.name} - {id}", parent).Add<UIRect>();
            target.Anchors = Anchors.Stretch;
            target.SizeDelta = default;
            panelDisplayTargets[id] = target.Object;
        }
        else if (settings.LoadPanelsStaggered && reference.allowStaggeredInstantiation) staggeredPanels.Add((reference, parent, canvas));
        else MakeGrouped(reference, parent, canvas);

        foreach (var tag in reference.tags)
        {
            panelTagLookup.TryAdd(tag, []);
            panelTagLookup[tag].Add(id);
        }
    }

    async Task LoadStaggered()
    {
        foreach (var (reference, parent, canvas) in staggeredPanels)
        {
            if (!staggeredPanelSkip) await Wait.NextFrame();
            var panel = MakeGrouped(reference, parent, canvas);
            // InitEssentials has already initialised the other early panels.
            if (IsEarly(panel)) Initialise(panel);
        }
    }

    UIPanel MakeGrouped(UIPanelReference reference, SceneObject parent, UIRect canvas)
    {
        var panel = Make(reference, parent);
        loadedPanelLookup[reference.panelID] = panel;
        // Only the first panel of a canvas switches it off, and Show switches it on. A staggered
        // panel that arrives later must leave it alone, because another panel may already be
        // visible there.
        if (!panelGroups.TryGetValue(canvas, out var group))
        {
            group = new PanelGroup(canvas);
            panelGroups[canvas] = group;
            canvas.Object.SetActive(false);
        }
        group.Panels.Add(panel);
        panelGroupLookup[panel] = group;
        reference.ReleasePanel();
        return panel;
    }

    UIPanel LoadOnDemand(PanelID id, UIPanelReference reference)
    {
        var target = panelDisplayTargets[id];
        if (!target.Exists()) throw new InvalidOperationException($"Could not find display target for panel {id}");
        // The null marks a creation under way: a request for the same id from inside Make throws
        // "Panel is not ready yet" instead of creating a second panel. The catch removes the mark,
        // so that a later call can try again.
        loadedPanelLookup[id] = null;
        UIPanel panel;
        try { panel = Make(reference, target); }
        catch
        {
            loadedPanelLookup.Remove(id);
            throw;
        }
        loadedPanelLookup[id] = panel;
        if (settings!.AutoUnloadPanels) panel.OnPanelOff.Add(() => Unload(id, reference, panel));
        // Comes after the entry in loadedPanelLookup, because Init and the handlers of
        // onPanelLoaded may ask the service for this panel.
        Initialise(panel);
        if (Display.IsWatched) VeilUntilRead(target).Forget(nameof(VeilUntilRead));
        return panel;
    }

    /// <summary>
    /// Reads the templates of all panels with this tag that were not opened yet, so that they open in a fraction of the time. It reads a few files a frame, and
    /// only while <paramref name="isIdle"/> is true. It does nothing when no picture is drawn, or while an earlier call with the same tag is still running.
    /// </summary>
    public async Task ReadAhead(PanelTag tag, Func<bool> isIdle)
    {
        if (!Display.IsWatched || !beingRead.Add(tag)) return;
        // Zero lies far back, so the first TakeTurn finds its time used up and waits for isIdle
        // before anything is read.
        long turnStart = 0;
        try
        {
            foreach (var id in IdsOf(tag).ToArray())
                if (!loadedPanelLookup.ContainsKey(id)) await panelReferenceLookup[id].LoadInTurns(TakeTurn);
        }
        finally { beingRead.Remove(tag); }

        async ValueTask TakeTurn()
        {
            if (Stopwatch.GetElapsedTime(turnStart) < readingInAFrame && isIdle()) return;
            await Wait.Until(isIdle);
            // The clock starts after the wait, so idle waiting doesn't use up the turn.
            turnStart = Stopwatch.GetTimestamp();
        }
    }

    /// <summary>Hides a new panel until all its pictures are read, which can take several frames. The rest of the screen goes on meanwhile.</summary>
    static async Task VeilUntilRead(SceneObject target)
    {
        await Wait.At(FramePoint.Draw);
        if (!IsWaiting()) return;
        var veil = target.GetOrAdd<UIGroup>();
        // Kept so that the panel gets its own opacity back, which need not be 1. The wait also
        // ends when the target is destroyed, since IsWaiting is then false.
        float opacity = veil.Opacity;
        veil.Opacity = 0;
        try { await Wait.Until(() => !IsWaiting()); }
        finally { veil.Opacity = opacity; }

        bool IsWaiting() => target.Exists() && target.GetAllBelow<UIImage>().Exists(image => image.Picture is { IsUnderWay: true });
    }

    /// <summary>Destroys a panel that has closed, unless it was shown again meanwhile or has popups that wait for their turn.</summary>
    void Unload(PanelID id, UIPanelReference reference, UIPanel panel)
    {
        // Remove stands last, so the entry goes only when the panel really is to be destroyed. It
        // returns false if the entry is already gone, which prevents a second release.
        if (!panel.IsPanelClosed || panel.QueuedPopupSettings.Count > 0 || !loadedPanelLookup.Remove(id)) return;
        reference.ReleaseInstance(panel);
    }

    UIPanel Make(UIPanelReference reference, SceneObject parent)
    {
        var watch = Stopwatch.StartNew();
        var panel = reference.InstantiatePanel(parent);
        panel.Object.Name = reference.name != "" ? reference.name : panel.Object.Name.Replace("(Clone)", "");
        // An id set in the template wins; the reference only fills in a missing one.
        if (panel.panelId == PanelID.None) panel.panelId = reference.panelID;
        if (settings!.LogInstantiationTimes)
            EngineLog.Info($"{nameof(UIPanelService)}@ Finished instantiating panel {panel.Object.Name}, took {watch.ElapsedMilliseconds}ms");
        return panel;
    }

    /// <summary>
    /// InitEssentials, LoadStaggered and InitFinal all ask this, so that a panel made at the start
    /// is initialised either early or in InitFinal, not twice.
    /// </summary>
    bool IsEarly(UIPanel panel) => panel.InitialiseImmediately || panel.PanelId == settings!.StartupPanel;

    void Initialise(UIPanel panel)
    {
        panel.Init();
        onPanelLoaded?.Invoke(panel);
    }
}
