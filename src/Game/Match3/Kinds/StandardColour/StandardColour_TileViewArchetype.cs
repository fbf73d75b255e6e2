namespace Lumavale.Match3.View;

/// <summary>
/// The coloured pieces: the view library's gem template with the pictures of the colour. They glow when they are hinted at, and stand out when they are
/// chosen.
/// </summary>
public class StandardColour_TileViewArchetype : Sprite_TileViewArchetype<StandardColour_Tile, StandardColour_TileViewData>
{
    /// <summary>Share by which a chosen piece grows.</summary>
    const float ChosenGrowth = .2f;

    /// <summary>Seconds in which a chosen piece grows.</summary>
    const float ChosenTime = .08f;

    protected override SceneObject CreateTemplate() => BoardUI.ViewLibrary.ColourGemTemplate;

    protected override Picture GetSprite(StandardColour_Tile tile, StandardColour_TileViewData tileView, BoardController boardController) =>
        BoardUI.ViewLibrary.GetColourTileIcon(tile.Colour);

    protected override Color GetColour(StandardColour_Tile tile, StandardColour_TileViewData tileView, BoardController boardController) => Color.White;

    protected override void OnTileCreated(StandardColour_Tile tile, StandardColour_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (tileView.SceneObject == null) return;
        var display = tileView.SceneObject.Get<TileViewShadowHighlightDisplay>() ?? throw new InvalidOperationException("Shadow highlighter null");
        tileView.ShadowHighlightDisplay = display;
        display.UpdateRendererImages(BoardUI.ViewLibrary.GetColourTileShadowIcon(tile.Colour), BoardUI.ViewLibrary.GetColourTileIcon(tile.Colour));
        display.SetHighlightActive(false);
        tileView.SpriteRenderer = display.NormalRenderer;
        tileView.SortingGroupController = tileView.SceneObject.Get<TileViewSortingGroupControl>();
        tileView.SortingGroupController?.Begin(SortingLayer, OrderInLayer);
    }

    protected override void OnTileUpdate(StandardColour_Tile tile, StandardColour_TileViewData tileView, BoardController boardController)
    {
        bool isClaimed = tile.State == TileState.Exploding;
        bool isChosen = isClaimed || (tile.CanSwap && IsSelected(tile));
        // A piece that bursts keeps its size and its outline.
        bool isWhole = !tileView.Destroyed && tileView.SceneObject.Exists();
        if (isWhole && (isChosen || tileView.Growth > 1))
        {
            tileView.Growth = Math.Clamp(tileView.Growth + (isChosen ? Time.Delta : -Time.Delta) * ChosenGrowth / ChosenTime, 1, 1 + ChosenGrowth);
            tileView.SortingGroupController?.SetLifted(isClaimed);
            tileView.ShadowHighlightDisplay?.SetOutlineActive(isClaimed);
        }
        base.OnTileUpdate(tile, tileView, boardController);
        tileView.SortingGroupController?.UpdateInFront(isSwapping: tileView.ViewState == ViewState.AnimatingActive);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, StandardColour_Tile tile, StandardColour_TileViewData tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        if (!tileView.DestructionVisualHandled || request.AnimType != BoardAnimations.TileDestroyed)
            return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        DestroySpriteSceneObject(tileView);
        return Task.CompletedTask;
    }

    protected override void OnTileSelected(
        StandardColour_Tile tile, StandardColour_TileViewData tileView, IAnimationSettings animationSettings, bool selected, bool wasSwap) =>
        tileView.ShadowHighlightDisplay?.SetHighlightAmount(selected ? 1 : 0);

    protected override void OnTileHintGroup(StandardColour_Tile tile, StandardColour_TileViewData tileView, AnimationSettings animationSettings)
    {
        if (tileView.ShadowHighlightDisplay is { } display) Glow().Forget($"The hint of {tile}");

        async Task Glow()
        {
            await RunLerp(tileView, animationSettings, amount =>
            {
                if (!IsSelected(tile)) display.SetHighlightAmount(amount);
            });
            display.SetHighlightAmount(IsSelected(tile) ? 1 : 0);
        }
    }

    /// <summary>True when the finger rests on the piece, or the piece was chosen for a swap.</summary>
    bool IsSelected(StandardColour_Tile tile) => BoardUI.TouchDownCell == tile.Position || BoardUI.SelectedCell == tile.Position;
}
