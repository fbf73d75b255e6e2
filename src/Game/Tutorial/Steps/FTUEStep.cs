using System.Numerics;
using Lumavale.Backend;
using Lumavale.LevelFlow;

namespace Lumavale.Tutorial;

/// <summary>
/// One step of a section: Tilda says a sentence, the screen goes dark around a target, and hand and arrow point at it. Derived classes add only what
/// the step waits for. Targets are named by their <see cref="GUIDTag"/>.
/// </summary>
public abstract class FTUEStep : IFTUEStep
{
    /// <summary>Seconds that a target may take to appear, once the panels stand still.</summary>
    const float TargetSeconds = 1;

    public LocID? dialogue;
    public PNL_FTUE_Dialogue.DialoguePosition dialoguePosition;
    /// <summary>Where a box that follows the target stands, as shares of the target from its lower left.</summary>
    public Vector2 dialogueTrackPosition = new(.5f, 1);
    /// <summary>The tag of the target. Without one the screen stays as it is, unless the step itself darkens it.</summary>
    public string darkenatorTarget = "";
    /// <summary>The tags of objects that are brought to the front together with the target.</summary>
    public List<string> extraModifyTargets = [];
    /// <summary>True to light also what hangs over the target's edges.</summary>
    public bool encapsulateDarkenatorTarget;
    /// <summary>True to keep the player from touching anything, even the target.</summary>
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

    /// <summary>True to leave the step out when the section begins anew for a player who has done it.</summary>
    public bool OnlyOnce { get; set; }
    /// <summary>The step is left out for a player who has none of this booster; "" to show it to all.</summary>
    public string NeededBooster { get; set; } = "";

    /// <summary>The name of the step for analytics; "" for the name of its class.</summary>
    public virtual string Description => "";

    /// <summary>True when the section must be saved as soon as it is completed.</summary>
    public virtual bool GrantsServerItems => false;

    /// <summary>True when this player doesn't get the step, because of <see cref="NeededBooster"/> or <see cref="OnlyOnce"/>.</summary>
    public bool IsLeftOut => LacksBooster || (OnlyOnce && Preferences.Has(DoneKey));

    bool LacksBooster => NeededBooster != "" && Service.Get<IGameMatch3Service>().Match3Api.GetBoosterCount(NeededBooster) == 0;

    string DoneKey => $"FTUE_Done_{ServerService.User.UserData.UserMasterId}_{CurrentFTUESection}_{Description}";

    protected static FTUESectionId? CurrentFTUESection => FTUEService.Instance.ActiveFTUE;

    protected static PNL_FTUEDarkenator Darkenator => PNL_FTUEDarkenator.Instance;

    protected static UIPanelService Panels => UIPanel.UIPanelService;

    /// <summary>
    /// Runs the step. After a failure or a cancellation the overlays are left to the <see cref="FTUEService"/>, as they may belong to the next
    /// section by then.
    /// </summary>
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
        double end = Time.UnscaledNow + TargetSeconds;
        while (found == null && Time.UnscaledNow < end)
        {
            if (Panels.PanelsAnimating) end = Time.UnscaledNow + TargetSeconds;
            await Wait.NextFrame();
            // Only the slow search finds a target after another with the same tag was destroyed.
            found = GUIDTag.ForceFind(guid);
        }
        // While the target's screen is still opening, the light would fall on what is behind it.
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

    /// <summary>Draws the object over the dark, until the returned action is called.</summary>
    static Action Raise(SceneObject target)
    {
        var own = target.Get<UICanvas>() is { Enabled: true } enabled ? enabled : null;
        var canvas = own ?? target.Add<UICanvas>();
        bool sortedApart = canvas.SortsApart;
        var layer = canvas.SortingLayer;
        int order = canvas.Order;
        canvas.SortsApart = true;
        canvas.SortingLayer = PNL_FTUEDarkenator.Layer;
        canvas.Order = 1;
        if (own == null) return canvas.Destroy;
        return () =>
        {
            own.SortsApart = sortedApart;
            own.SortingLayer = layer;
            own.Order = order;
        };
    }
}
