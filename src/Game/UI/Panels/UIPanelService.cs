namespace Lumavale.UI;

/// <summary>
/// Owns all panels, and shows and hides them by id or tag. Its settings say whether panels are created at the start, one a frame after it, or when they are
/// first used. All other code reaches screens and popups only through this service.
/// </summary>
public partial class UIPanelService : Component, IServiceAsync, IUIPanelService
{
    readonly Dictionary<PanelID, UIPanelReference> panelReferenceLookup = [];
    /// <summary>Panels in the order of their creation. The value is null only within the call that creates the panel.</summary>
    readonly OrderedDictionary<PanelID, UIPanel?> loadedPanelLookup = [];
    readonly Dictionary<PanelTag, List<PanelID>> panelTagLookup = [];
    /// <summary>The parents of panels that are created on demand.</summary>
    readonly Dictionary<PanelID, SceneObject> panelDisplayTargets = [];
    readonly Dictionary<UIPanel, PanelGroup> panelGroupLookup = [];
    readonly List<PanelID> workingPanelList = [];

    public UIPanelSettings? settings;
    /// <summary>Holds the canvases and the camera of the interface.</summary>
    public SceneObject? panelContainer;

    [NotAuthored]
    public Camera? UICamera { get; set; }

    /// <summary>The panels that were shown through the service and not hidden through it since.</summary>
    [NotAuthored]
    public PanelSet ActivePanels { get; set; } = [];

    /// <summary>Raised when a panel has been created and initialised.</summary>
    public event Action<UIPanel>? onPanelLoaded;

    // ---- Finding ----

    public virtual bool PanelIsLoaded(PanelID id) => loadedPanelLookup.ContainsKey(id);

    /// <summary>The panel with this id. It is created now if panels are created on demand.</summary>
    public virtual UIPanel LoadOrGetPanel(PanelID id)
    {
        if (loadedPanelLookup.TryGetValue(id, out var panel))
            return panel.Exists() ? panel : throw new InvalidOperationException($"Panel is not ready yet {id}");
        if (settings is not { LoadPanelsOnDemand: true } || !panelReferenceLookup.TryGetValue(id, out var reference))
            throw new InvalidOperationException($"Could not find any panel with id: {id}");
        return LoadOnDemand(id, reference);
    }

    public UIPanel GetPanel(PanelID id) => LoadOrGetPanel(id);

    /// <summary>The first loaded panel with this tag.</summary>
    public UIPanel GetPanel(PanelTag tag) =>
        LoadedPanels.FirstOrDefault(panel => panel.HasTag(tag)) ?? throw new InvalidOperationException($"No panel found with tag: {tag}");

    public UIPanel GetPanel(List<PanelTag> tags) =>
        LoadedPanels.FirstOrDefault(panel => panel.HasTag(tags)) ?? throw new InvalidOperationException("No panel found with any of the given tags");

    public T GetPanel<T>(PanelID id) where T : UIPanel => (T)GetPanel(id);

    /// <summary>The first loaded panel of this class.</summary>
    public T GetPanel<T>() where T : UIPanel =>
        LoadedPanels.OfType<T>().FirstOrDefault() ?? throw new InvalidOperationException($"No panel found that has exact type: {typeof(T).Name}");

    public IEnumerable<T> GetPanels<T>() where T : UIPanel => LoadedPanels.OfType<T>();

    public UIPanel_Popup GetPopup(PanelID id) => GetPopup<UIPanel_Popup>(id);

    public T GetPopup<T>(PanelID id) where T : UIPanel =>
        GetPanel(id) is UIPanel_Popup popup ? (T)(UIPanel)popup : throw new InvalidOperationException($"Panel {id} is not of type {nameof(UIPanel_Popup)}");

    public bool PanelIsActive(PanelID id) => GetPanel(id).Object.ActiveSelf;

    public bool PanelIsActive<T>() where T : UIPanel => GetPanel<T>().Object.ActiveSelf;

    public bool AnyPanelIsActive<T>() where T : UIPanel => GetPanels<T>().Any(panel => panel.Object.ActiveSelf);

    public bool PanelsAnimating => LoadedPanels.Any(panel => panel.IsAnimating);

    /// <summary>
    /// True while a still picture of the screen covers everything. Panels then close without an animation, which would show through while the still fades out.
    /// </summary>
    public bool IsBehindStill { get; set; }

    /// <summary>Returns the same list each time, filled anew.</summary>
    public List<PanelID> GetActivePanelIds()
    {
        workingPanelList.Clear();
        workingPanelList.AddRange(ActivePanels);
        return workingPanelList;
    }

    IEnumerable<UIPanel> LoadedPanels => loadedPanelLookup.Values.Where(panel => panel.Exists())!;

    List<PanelID> IdsOf(PanelTag tag) => panelTagLookup.GetValueOrDefault(tag) ?? [];

    // ---- Showing ----

    /// <param name="push">True when navigation can return to what is then on the screen, this panel included.</param>
    public virtual UIPanel Show(PanelID id, bool push = false)
    {
        var panel = LoadOrGetPanel(id);
        panelGroupLookup.GetValueOrDefault(panel)?.CanvasTransform.Object.SetActive(true);
        if (panel.CustomCanvas is { LastShownOnTop: true }) Raise(panel);
        // Add it before its hooks run, because they may hide it again.
        ActivePanels.Add(panel.PanelId);
        panel.Show();
        if (push) PushNavigationState();
        return panel;
    }

    /// <summary>Shows all panels with the tag; returns the first.</summary>
    public virtual UIPanel Show(PanelTag tag, bool push = false) =>
        ShowAll(IdsOf(tag), push) ?? throw new InvalidOperationException($"No panels found with the tag: {tag}");

    public virtual UIPanel Show(bool push, List<PanelTag> tags) =>
        ShowAll([.. tags.SelectMany(IdsOf)], push) ?? throw new InvalidOperationException("No panels found with any of the given tags");

    /// <summary>Puts the panel above all others on its canvas.</summary>
    void Raise(UIPanel panel) => (panelDisplayTargets.GetValueOrDefault(panel.PanelId) ?? panel.Object).SiblingIndex = int.MaxValue;

    UIPanel? ShowAll(List<PanelID> ids, bool push)
    {
        UIPanel? first = null;
        foreach (var id in ids)
        {
            var panel = Show(id);
            first ??= panel;
        }
        if (push && first != null) PushNavigationState();
        return first;
    }

    /// <summary>Shows the panel, after hiding all other active panels except those with <see cref="UIPanel.IgnoreAutoHide"/>.</summary>
    public virtual UIPanel ShowOnly(PanelID id, bool push = false)
    {
        HideActive(panel => panel.PanelId == id || panel.IgnoreAutoHide);
        return Show(id, push);
    }

    /// <inheritdoc cref="ShowOnly(PanelID, bool)"/>
    public virtual UIPanel ShowOnly(PanelTag tag, bool push = false)
    {
        HideActive(panel => panel.HasTag(tag) || panel.IgnoreAutoHide);
        return Show(tag, push);
    }

    /// <inheritdoc cref="ShowOnly(PanelID, bool)"/>
    public virtual UIPanel ShowOnly(bool push, List<PanelTag> tags)
    {
        HideActive(panel => panel.HasTag(tags) || panel.IgnoreAutoHide);
        return Show(push, tags);
    }

    // ---- Hiding ----

    /// <summary>Hides the panel and returns it; a panel that was never used is created for that. Null when the game ends.</summary>
    public virtual UIPanel? Hide(PanelID id, string closeResult = UIPanel.PopupResult_Cancel)
    {
        if (IsDestroyed) return null;
        var panel = LoadOrGetPanel(id);
        // Remove it before its hooks run, because the next showing of the same popup may begin inside them.
        ActivePanels.Remove(panel.PanelId);
        panel.Hide(closeResult);
        if (panelGroupLookup.TryGetValue(panel, out var group))
        {
            panel.OnPanelOff.Remove(group.SwitchOffWhenHidden);
            panel.OnPanelOff.Add(group.SwitchOffWhenHidden);
        }
        return panel;
    }

    public virtual void Hide(UIPanel? panel)
    {
        if (panel.Exists()) Hide(panel.PanelId);
    }

    /// <summary>Hides the active panels with the tag; returns the first of them.</summary>
    public virtual UIPanel? Hide(PanelTag tag) => HideAll(IdsOf(tag));

    /// <summary>Like <see cref="Hide(PanelTag)"/>, but throws when none of them is active.</summary>
    public virtual UIPanel Hide(List<PanelTag> tags) =>
        HideAll([.. tags.SelectMany(IdsOf)]) ?? throw new InvalidOperationException("No panels found with any of the given tags");

    public virtual void HideAll() => HideLoaded(panel => panel.IgnoreAutoHide);

    public virtual void HideAllExcept(PanelID id) => HideLoaded(panel => panel.IgnoreAutoHide || panel.PanelId == id);

    /// <summary>Hides every panel that isn't in the list, also those with <see cref="UIPanel.IgnoreAutoHide"/>.</summary>
    public virtual void HideAllExcept(List<PanelID> ids) => HideLoaded(panel => ids.Contains(panel.PanelId));

    public virtual void HideTaggedExcept(PanelTag tag, PanelID exceptPanel)
    {
        foreach (var id in IdsOf(tag).ToArray())
            if (id != exceptPanel) Hide(id);
    }

    UIPanel? HideAll(List<PanelID> ids)
    {
        UIPanel? first = null;
        foreach (var id in ids.ToArray())
        {
            if (!IsShowing(id)) continue;
            first ??= loadedPanelLookup[id];
            Hide(id);
        }
        return first;
    }

    bool IsShowing(PanelID id) => loadedPanelLookup.GetValueOrDefault(id) is { IsOn: true };

    void HideLoaded(Func<UIPanel, bool> isSpared)
    {
        foreach (var panel in LoadedPanels.ToArray())
            if (panel.Exists() && !isSpared(panel)) Hide(panel.PanelId);
    }

    /// <summary>Hides active panels. It goes through a copy of the list, because the hooks of a panel may show and hide others.</summary>
    void HideActive(Func<UIPanel, bool> isSpared)
    {
        foreach (var id in ActivePanels.ToArray())
            if (!isSpared(LoadOrGetPanel(id))) Hide(id);
    }

    // ---- For callers that know the interface only ----

    IUIPanel IUIPanelService.Show(PanelID panel, bool pushNavigationState) => Show(panel, pushNavigationState);

    IUIPanel? IUIPanelService.Hide(PanelID panel, string closeResult) => Hide(panel, closeResult);

    IUIPanel IUIPanelService.GetPanel(PanelID panel) => GetPanel(panel);

    /// <summary>The panels on one canvas, which is switched off while none of them is shown.</summary>
    sealed class PanelGroup(UIRect canvasTransform)
    {
        public List<UIPanel> Panels { get; } = [];

        public UIRect CanvasTransform => canvasTransform;

        public bool AllHidden() => Panels.TrueForAll(panel => panel.CurrentState == UIPanel.PanelOffState);

        public void SwitchOffWhenHidden()
        {
            if (AllHidden()) canvasTransform.Object.SetActive(false);
        }
    }
}
