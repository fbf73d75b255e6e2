using System.Numerics;
using Lumavale.Backend;
using Lumavale.LevelFlow;

namespace Lumavale.Tutorial;

/// <summary>
/// The frame around every step: Tilda says her sentence, the screen goes dark around the target, and hand and arrow point at it.
/// A kind of step adds only what is waited for. Targets are named by their <see cref="GUIDTag"/>.
/// </summary>
public abstract class FTUEStep : IFTUEStep
{
    /// <summary>So long a target may take to appear, once the panels stand still.</summary>
    const float TargetSeconds = 1;

    public LocID? dialogue;
    public PNL_FTUE_Dialogue.DialoguePosition dialoguePosition;
    /// <summary>Where a box that follows the target stands, as shares of the target from its lower left.</summary>
    public Vector2 dialogueTrackPosition = new(.5f, 1);
    /// <summary>Without one the screen stays as it is, unless the step darkens it.</summary>
    public string darkenatorTarget = "";
    /// <summary>Brought to the front together with the target.</summary>
    public List<string> extraModifyTargets = [];
    /// <summary>What hangs over the target's edges is lit too.</summary>
    public bool encapsulateDarkenatorTarget;
    /// <summary>Not even the target can be touched.</summary>
    public bool fullscreenBlockClicks;
    public bool showTapToContinue;
    public bool bringTargetToFront;
    public PNL_FTUEDarkenator.DarkenatorType darkenatorType;
    public FTUEHand.Gesture handGesture;
    /// <summary>In units of the world, like the arrow's.</summary>
    public Vector2 handOffset;
    public FTUEArrow.ArrowPosition arrowPosition;
    public Vector2 arrowOffset;
    public Vector2 arrowScale = Vector2.One;

    /// <summary>A player who has done the step is spared it when the section begins anew.</summary>
    public bool OnlyOnce { get; set; }
    /// <summary>Who has none of this booster is not asked for it.</summary>
    public string NeededBooster { get; set; } = "";

    /// <summary>What analytics calls the step; empty: the name of its class.</summary>
    public virtual string Description => "";

    /// <summary>The section is saved as soon as it is completed.</summary>
    public virtual bool GrantsServerItems => false;

    /// <summary>What it presents isn't there.</summary>
    public bool IsLeftOut =>
        NeededBooster != "" && Service.Get<IGameMatch3Service>().Match3Api.GetBoosterCount(NeededBooster) == 0 || OnlyOnce && Preferences.Has(DoneKey);

    string DoneKey => $"FTUE_Done_{ServerService.User.UserData.UserMasterId}_{CurrentFTUESection}_{Description}";

    protected static FTUESectionId? CurrentFTUESection => FTUEService.Instance.ActiveFTUE;

    protected static PNL_FTUEDarkenator Darkenator => PNL_FTUEDarkenator.Instance;

    protected static UIPanelService Panels => UIPanel.UIPanelService;

    /// <summary>After a failure or a cancellation the overlays are left to the service, which knows whose they are by then.</summary>
    public async Task RunStep(CancellationToken token)
    {
        Darkenator.HideHandArrowLine();
        var target = await GetDarkenatorTarget(darkenatorTarget);
        token.ThrowIfCancellationRequested();
        if (dialogue != null) PNL_FTUE_Dialogue.ShowDialogue(dialogue, dialoguePosition, target, dialogueTrackPosition);
        List<Action> lowerings = [];
        try
        {
            if (target?.Rect is { } rect)
            {
                if (bringTargetToFront) lowerings.AddRange(extraModifyTargets.Select(GUIDTag.Find).OfType<SceneObject>().Prepend(target).Select(Raise));
                PointAt(rect);
            }
            await Run(token);
        }
        finally { lowerings.ForEach(lower => lower()); }
        if (token.IsCancellationRequested) return;
        HideOverlays();
        if (!OnlyOnce) return;
        Preferences.Set(DoneKey, 1);
        Preferences.Save();
    }

    /// <summary>Acts for the player.</summary>
    [NotPatchable]
    public virtual void AutoComplete() { }

    internal static void HideOverlays()
    {
        foreach (var overlay in new[] { UIPanelIds.FTUEDarkenator, UIPanelIds.FTUEDialogue })
            if (Panels.ActivePanels.Contains(overlay)) Panels.Hide(overlay);
    }

    protected abstract Task Run(CancellationToken token);

    protected virtual async Task<SceneObject?> GetDarkenatorTarget(string guid)
    {
        if (guid == "") return null;
        var found = GUIDTag.Find(guid);
        for (var end = Time.UnscaledNow + TargetSeconds; found == null && Time.UnscaledNow < end;)
        {
            if (Panels.PanelsAnimating) end = Time.UnscaledNow + TargetSeconds;
            await Wait.NextFrame();
            found = GUIDTag.ForceFind(guid);
        }
        // A screen that is still opening is seen first: the light would fall on what it hides.
        while (found?.GetAbove<UIPanel>() is { IsAnimating: true }) await Wait.NextFrame();
        if (found == null) EngineLog.Warning("Unable to find darkenator target with guid: " + guid);
        return found;
    }

    void PointAt(UIRect target)
    {
        Darkenator.FocusRect(target, darkenatorType, encapsulateDarkenatorTarget, fullscreenBlockClicks, showTapToContinue);
        var place = FTUEHand.TryFindTargetInChildren(target.Object)?.Object ?? target.Object;
        Darkenator.HandFTUE.ShowOnTarget(place, handGesture, handOffset);
        Darkenator.ArrowFTUE.ShowOnTarget(place, arrowPosition, arrowOffset, arrowScale);
        Panels.Show(UIPanelIds.FTUEDarkenator);
    }

    /// <summary>Draws the object over the dark, until the answer is called.</summary>
    static Action Raise(SceneObject target)
    {
        var own = target.Get<UICanvas>() is { Enabled: true } enabled ? enabled : null;
        var canvas = own ?? target.Add<UICanvas>();
        var before = (canvas.SortsApart, canvas.SortingLayer, canvas.Order);
        (canvas.SortsApart, canvas.SortingLayer, canvas.Order) = (true, PNL_FTUEDarkenator.Layer, 1);
        return own == null ? canvas.Destroy : () => (own.SortsApart, own.SortingLayer, own.Order) = before;
    }
}
