using Lumavale.Match3.View;

namespace Lumavale.Match3;

/// <summary>
/// A glove that swaps any two neighbours: no match is needed, no move is spent, and power-ups only change places. In the player's hand it waits for the next
/// swap. It is used up when that swap is done.
/// </summary>
public sealed class Glove_BoosterArchetype : BoosterArchetype
{
    /// <summary>The sorting order of the piece that the glove leads, above all others.</summary>
    const int RaisedOrder = 100;

    static readonly int grabStateName = Animator.Hash("ANM_Booster_Glove_Grab");
    static readonly int grabReturnParameter = Animator.Hash("grabReturn");
    static readonly int grabReturnStateName = Animator.Hash("ANM_Booster_Glove_Grab_Return");

    bool hasSwapped;

    public override string BoosterType => "Glove";

    public override bool SwapsAnything => true;

    bool BoosterIsPrimed =>
        Service.TryGet<Match3BoosterService>() is { BoosterIsActive: false } boosters && boosters.EnabledBooster == BoosterType && boardController != null;

    static IMatch3Service Match3 => Service.Get<IMatch3Service>();

    static BoardController? boardController => Match3.BoardController;

    public override void OnLevelStart()
    {
        // A level that was left during a swap may have left the glove in use.
        LetGo();
        EventManager.Listen<TileSwapAttemptedEVent>(OnTileSwapAttemptedEvent);
        if (Match3.BoardUI is not { } boardUI) return;
        // After a continue the board still has these listeners, and would call them twice.
        boardUI.OnTileForceSwap.Remove(BoardUIOnOnTileForceSwap);
        boardUI.OnTileForceSwap.Add(BoardUIOnOnTileForceSwap);
        boardUI.MoveMade -= OnMoveMade;
        boardUI.MoveMade += OnMoveMade;
        boardUI.OnAfterTileSwapAttempted -= OnAfterSwap;
        boardUI.OnAfterTileSwapAttempted += OnAfterSwap;
    }

    public override Task<bool> ApplyBooster(BoardPosition position, BoardController boardController, CancellationToken cancellation)
    {
        boardController.IgnoreTurnsNextMove = true;
        boardController.IgnoreMatchRequirement = true;
        boardController.BoardState.SetFlag(Bomb_TileArchetype.DisableBombsFlag);
        BoosterActive = true;
        hasSwapped = false;
        EventManager.Fire(this, new M3_Play_BoosterBoardTapEvent(BoosterType));
        return Task.FromResult(true);
    }

    /// <summary>True while the glove waits for a swap, because a tap would set off a power-up that the player wants to move.</summary>
    bool BoardUIOnOnTileForceSwap() => BoosterIsPrimed;

    void OnTileSwapAttemptedEvent(object sender, TileSwapAttemptedEVent attempt)
    {
        if (!BoosterIsPrimed || Match3.BoardUI is not { } boardUI) return;
        ApplyBooster(position: default, boardController!, cancellation: default);
        DoGloveAnims(attempt.Swap, boardUI, boardController!.BoardCancelTokenSource.Token).Forget("The glove");
    }

    void OnMoveMade() => hasSwapped = true;

    void OnAfterSwap(TileSwap swap, CancellationToken cancellation)
    {
        if (!BoosterActive) return;
        LetGo();
        // When the board has refused the swap, because it changed meanwhile, the glove is not used up.
        if (hasSwapped) EventManager.Fire(this, new M3_Play_BoosterAppliedEvent(BoosterType));
    }

    void LetGo()
    {
        BoosterActive = false;
        if (boardController is not { } board) return;
        board.IgnoreTurnsNextMove = false;
        board.IgnoreMatchRequirement = false;
        board.BoardState.UnSetFlag(Bomb_TileArchetype.DisableBombsFlag);
    }

    async Task DoGloveAnims(TileSwap swap, BoardUI boardUI, CancellationToken cancellation)
    {
        var effects = Service.Get<Match3EffectsService>();
        var from = BoardUI.BoardToLocalPosition(swap.TileAStartPosition);
        var to = BoardUI.BoardToLocalPosition(swap.TileBStartPosition);
        var views = new[] { boardUI.GetTileViewData(swap.TileA), boardUI.GetTileViewData(swap.TileB) }.OfType<TweenTransform_TileViewData>().ToArray();
        SceneObject? gloveObject = null;
        Action? lower = null;
        try
        {
            // The pieces don't move before the glove has taken hold of them.
            foreach (var view in views) view.DelaySwapVisuals = true;
            gloveObject = effects.SpawnBoosterSceneObject(BoosterType, swap.TileAStartPosition);
            var gloveAnimator = gloveObject.GetBelow<Animator>();
            await gloveAnimator.WaitAnimationCompleteAsync(grabStateName, cancellation);
            foreach (var view in views) view.DelaySwapVisuals = false;

            lower = views is [SceneObject_TileViewData { SceneObject: { } led }, ..] ? Raise(led) : null;
            await gloveObject.MoveTo(to, (to - from).Length() / boardUI.ViewLibrary.AnimationSettings.GloveAnimationSpeed)
                .Eased(Ease.InOutCubic).Wait(cancellation);
            lower?.Invoke();
            lower = null;
            Service.TryGet<HapticService>()?.MediumImpact();
            gloveAnimator?.SetTrigger(grabReturnParameter);
            await gloveAnimator.WaitAnimationCompleteAsync(grabReturnStateName, cancellation);
        }
        finally
        {
            lower?.Invoke();
            foreach (var view in views) view.DelaySwapVisuals = false;
            if (gloveObject != null) effects.ReleaseBoosterSceneObject(BoosterType, gloveObject);
        }
    }

    /// <summary>Draws the object above its neighbours. The returned action puts it back.</summary>
    static Action Raise(SceneObject shown)
    {
        var group = shown.Get<SortingGroup>() ?? shown.Add<SortingGroup>();
        bool wasEnabled = group.Enabled;
        int order = group.Order;
        group.Enabled = true;
        group.Order = RaisedOrder;
        return () => (group.Enabled, group.Order) = (wasEnabled, order);
    }
}
