namespace Lumavale.Match3.View;

/// <summary>Each firework that goes counts at once, without a flight. After the last the box swells and bursts; nothing falls into its place before.</summary>
public class FireworkBox_TileViewArchetype : Template_TileViewArchetype<FireworkBox_Tile, Component_TileViewData<FireworkBox_TemplateReferences>>
{
    protected override Task RunTileAnimation(
        TileAnimationEvent request, FireworkBox_Tile tile, Component_TileViewData<FireworkBox_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request)
        {
            case { AnimType: BoardAnimations.TileSelected }:
                Service.TryGet<HapticService>()?.MediumImpact();
                tileView.Component.OnTap();
                return Task.CompletedTask;
            case { AnimType: BoardAnimations.TileCollected, Data: (TileColour colour, FireworkRow row) }:
                ShowHit(tile);
                return tileView.Component.OnCollected(colour, row, tile, cancellationToken);
            case { AnimType: BoardAnimations.TileDestroyed, Data: (TileColour colour, FireworkRow row) }:
                ShowHit(tile);
                return DestroyTile(colour, row, tile, tileView, cancellationToken);
            // Nothing is left to show: the box ends with its last firework, above.
            case { AnimType: BoardAnimations.TileCollected or BoardAnimations.TileDestroyed }: return Task.CompletedTask;
            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
    }

    void ShowHit(FireworkBox_Tile tile)
    {
        EventManager.Fire(this, new TileDamagedEvent(tile, tile.CollectablesRemaining));
        Service.TryGet<HapticService>()?.MediumImpact();
    }

    async Task DestroyTile(
        TileColour colour, FireworkRow row, FireworkBox_Tile tile, Component_TileViewData<FireworkBox_TemplateReferences> tileView,
        CancellationToken cancellationToken)
    {
        EventManager.Fire(this, new TileCollectedEvent());
        var box = tileView.Component;
        var heldCells = new HeldCells(BoardState);
        foreach (var position in tile.Covered) heldCells.Add(BoardState.Positioning.GetCellAtPosition(position));
        tileView.ViewState = ViewState.AnimatingPassive;
        try
        {
            await box.OnDestroyed(colour, row, tile, cancellationToken);
            if (cancellationToken.IsCancellationRequested || !box.IsOn) return;
            var middle = BoardContainer.ToLocal(box.ExplosionRootTransform.Position);
            Effects?.SpawnPFX(Match3PFXType.FireworkBoxShatter, middle);
            Effects?.SpawnPFX(Match3PFXType.FireworkBoxExplosion, middle);
            box.Object.SetActive(false);
        }
        finally
        {
            tileView.ViewState = ViewState.AtRest;
            heldCells.Release();
        }
    }
}
