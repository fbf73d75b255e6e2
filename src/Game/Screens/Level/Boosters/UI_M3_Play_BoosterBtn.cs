using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Tutorial;

namespace Lumavale.Screens.Level;

/// <summary>
/// The button of a booster during a level. It shows how many the player has, whether the booster is locked, and whether the player holds it. A press takes the
/// booster, offers it for sale, or says at which level it will be unlocked.
/// </summary>
public sealed class UI_M3_Play_BoosterBtn : Component
{
    static readonly Dictionary<string, FTUESectionId> lessons = new()
    {
        ["Hammer"] = FTUESectionId.HammerUse,
        ["Fireworks"] = FTUESectionId.FireworkUse,
        ["Arrow"] = FTUESectionId.ArrowUse,
        ["Glove"] = FTUESectionId.GloveUse,
    };

    public string BoosterType { get; set; } = "Hammer";

    /// <summary>Shown while the player has some.</summary>
    public required SceneObject Owned { get; set; }

    public required TextLabel Count { get; set; }

    /// <summary>Shown while the player has none.</summary>
    public required SceneObject Empty { get; set; }

    public required SceneObject Locked { get; set; }

    /// <summary>Names the level that unlocks the booster.</summary>
    public required Tooltip Tooltip { get; set; }

    public required UILocLabelBase TooltipText { get; set; }

    /// <summary>Shown while the player holds or uses the booster, and throughout its lesson.</summary>
    public required SceneObject InHand { get; set; }

    /// <summary>Shown while the tutorial lets the player use the booster for free.</summary>
    public required SceneObject Free { get; set; }

    static Match3BoosterService Boosters => Service.Get<Match3BoosterService>();

    BoosterArchetype Archetype => Boosters.GetBoosterArchetype(BoosterType);

    int OwnedCount => Service.Get<IGameMatch3Service>().Match3Api.GetBoosterCount(BoosterType);

    bool IsInFTUEForBoosterType => Service.TryGet<IFTUEService>()?.ActiveFTUE == lessons[BoosterType];

    public void RefreshActivesAndCount()
    {
        bool isLocked = !Archetype.BoosterUnlocked;
        bool isInUse = IsInFTUEForBoosterType || Boosters.EnabledBooster == BoosterType || Archetype.BoosterActive;
        Count.Text = $"{OwnedCount}";
        Owned.SetActive(!isLocked && !isInUse && OwnedCount > 0);
        Empty.SetActive(!isLocked && !isInUse && OwnedCount < 1);
        Locked.SetActive(isLocked);
        InHand.SetActive(isInUse);
        Free.SetActive(IsInFTUEForBoosterType);
    }

    public void UI_ToggleBooster()
    {
        if (!FSM_Match3.FSM.IsInState(Match3States.PlayLevel)) return;
        if (!Archetype.BoosterUnlocked)
        {
            TooltipText.SetSubstituteStrings(LocSubstring.Number(Archetype.BoosterUnlockedLevel));
            Tooltip.Show();
            return;
        }
        if (Boosters.EnabledBooster is { Length: > 0 } || Boosters.BoosterIsActive) return;
        if (OwnedCount < 1 && !IsInFTUEForBoosterType) OpenInGameBoosterPurchasePopup();
        else PNL_M3_BoosterToolTip.TakeIntoHand(BoosterType);
    }

    public void OpenInGameBoosterPurchasePopup() => FSM_Match3.FSM.ChangeState(Match3States.PurchaseBooster, BoosterType);

    protected override void OnCreate()
    {
        if (!lessons.ContainsKey(BoosterType)) throw new InvalidOperationException($"The selected booster type {Object.Name} is not supported.");
    }

    protected override void OnEnable()
    {
        EventManager.Listen<M3_Play_BoosterToggledEvent>(Refresh);
        EventManager.Listen<M3_Play_BoosterAppliedEvent>(Refresh);
        EventManager.Listen<M3_Play_BoosterConsumedEvent>(Refresh);
        EventManager.Listen<StartedFTUEEvent>(Refresh);
        EventManager.Listen<CompletedFTUEEvent>(Refresh);
        RefreshActivesAndCount();
    }

    protected override void OnDisable()
    {
        EventManager.RemoveListener<M3_Play_BoosterToggledEvent>(Refresh);
        EventManager.RemoveListener<M3_Play_BoosterAppliedEvent>(Refresh);
        EventManager.RemoveListener<M3_Play_BoosterConsumedEvent>(Refresh);
        EventManager.RemoveListener<StartedFTUEEvent>(Refresh);
        EventManager.RemoveListener<CompletedFTUEEvent>(Refresh);
    }

    // While uses are still being reported, the server's answers count boosters that are already gone. So only the last answer is shown.
    void Refresh<EventType>(object sender, EventType change)
    {
        if (change is not M3_Play_BoosterConsumedEvent || Boosters.ConsumedBoostersAwaitingServerResponseCount == 0) RefreshActivesAndCount();
    }
}
