using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Tutorial;

namespace Lumavale.Screens.Level;

/// <summary>
/// Up while the player holds a booster: everything but the board lies in the dark, and a card explains what to do. It goes when the finger leaves
/// the screen, and the booster with it. The glove needs two cells, so it stays in the hand over the board.
/// </summary>
public sealed class PNL_M3_BoosterToolTip : UIPanel
{
    const int OrderBehindBoard = -28;

    public required UILocLabelBase TitleText { get; set; }

    public required UILocLabelBase BodyText { get; set; }

    public required UIImage TitleIcon { get; set; }

    /// <summary>Behind the board.</summary>
    public required SceneObject Darkenator { get; set; }

    /// <summary>Before it.</summary>
    public required UICanvas Front { get; set; }

    /// <summary>The buttons of the level's screen once more; only the held one is shown.</summary>
    public required UI_M3_Play_BoosterBtn[] BoosterButtons { get; set; }

    static Match3BoosterService Boosters => Service.Get<Match3BoosterService>();

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    static bool IsLesson => Service.TryGet<IFTUEService>() is { FTUEActive: true };

    public static void TakeIntoHand(string boosterType)
    {
        Boosters.SetEnabledBooster(boosterType);
        UIPanelService.Show(Match3PanelIDs.BoosterToolTip);
    }

    public void ShowBoosterButton(string boosterType)
    {
        TitleText.Set(BoosterTypes.GetTitleLocID(boosterType));
        BodyText.Set(BoosterTypes.GetBodyLocID(boosterType));
        TitleIcon.Picture = Match3BoosterService.GetTooltipBoosterIcon(boosterType);
        foreach (var button in BoosterButtons) button.Object.SetActive(button.BoosterType == boosterType);
    }

    /// <summary>Uses the held booster as a tap on the board does. The glove needs two cells, and stays in the hand.</summary>
    public static void UseEnabledBooster(BoardPosition position) => Match3.UseArmedBooster(position).Forget("Using a booster");

    /// <summary>A tutorial lifts card and button over its own veil, and has no use for this one. Both last for one showing.</summary>
    public void SetCanvasSortingLayer(SortingLayer layer) => Front.SortingLayer = layer;

    /// <inheritdoc cref="SetCanvasSortingLayer"/>
    public void SetPNLDarkenatorEnabled(bool isEnabled) => Darkenator.SetActive(isEnabled);

    protected override void OnInit()
    {
        EventManager.Listen<M3_Play_BoosterAppliedEvent>(() => { if (IsLesson) UI_ClosePopup_Cancel(); });
        EventManager.Listen<StartedFTUEStepEvent>(() => { if (CurrentState == PanelOnState) UI_ClosePopup_Cancel(); });
    }

    protected override void OnTurnOn()
    {
        ShowBoosterButton(Boosters.EnabledBooster ?? BoosterTypes.AllBoosterTypes[0]);
        SetCanvasSortingLayer(default);
        SetPNLDarkenatorEnabled(true);
        SetBoardAlone(true);
    }

    protected override void OnUpdate()
    {
        if (IsLesson || Match3 is not { BoardUI: { } view, BoardController.BoardState: var board }) return;
        bool isUsed = WasTouchEnded() && (Boosters.EnabledBooster != "Glove" || !board.Tiles.Contains(view.MouseHoverCell));
        if (isUsed || AndroidBackButton.IsPressedFor(PanelId)) UI_ClosePopup_Cancel();
    }

    protected override void OnTurnOff() => PutDown().Forget("Putting a booster down");

    protected override void OnHidden() => SetBoardAlone(false);

    static void SetBoardAlone(bool isAlone)
    {
        if (isAlone) PNL_Match3.Instance.ChangePanelRenderOrder(OrderBehindBoard);
        else PNL_Match3.Instance.ResetPanelRenderOrder();
        if (Match3.BoardUI is { } board) board.AllowForgivingEdgeInput = isAlone;
    }

    // The board may still have to see what the player holds: a tap comes to its turn when the pieces have fallen.
    static async Task PutDown()
    {
        await Wait.At(FramePoint.EndOfFrame);
        while (Match3.BoardUI is { HasPendingTap: true }) await Wait.NextFrame();
        if (!IsLesson) Boosters.ClearEnabledBooster();
    }

    static bool WasTouchEnded()
    {
        var pointers = Input.Pointers;
        for (var i = 0; i < pointers.Count; i++)
            if (pointers[i].WentUp) return true;
        return false;
    }
}
