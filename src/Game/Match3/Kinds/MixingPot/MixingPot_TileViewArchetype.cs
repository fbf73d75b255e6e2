using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A bottle in its colour that fills hit by hit and sprays its pieces over the board. It is empty while the board has enough of them.</summary>
public class MixingPot_TileViewArchetype : PieceMaker_TileViewArchetype<Component_TileViewData<MixingPotSpriteRenderer>>
{
    public required MixingPotColour[] Colours { get; set; }

    protected override void OnTileCreated(MixingPot_Tile tile, Component_TileViewData<MixingPotSpriteRenderer> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        tileView.Component.Show(
            Array.Find(Colours, look => look.Colour == tile.SpawnColour) ?? throw new InvalidOperationException($"Invalid tile colour: {tile.SpawnColour}"));
    }

    protected override void OnTileUpdate(MixingPot_Tile tile, Component_TileViewData<MixingPotSpriteRenderer> tileView, BoardController boardController)
    {
        base.OnTileUpdate(tile, tileView, boardController);
        bool canMix = MixingPot_TileArchetype.CanMix(boardController.BoardState, tile.SpawnColour, ignorePending: true);
        tileView.Component.SetComplete(!canMix);
        tileView.Component.SetFillAmount(canMix ? tile.MixCount / (float)PieceMaker_TileArchetype.MixCountToSpawn : 0);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, MixingPot_Tile tile, Component_TileViewData<MixingPotSpriteRenderer> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case MixingPot_TileArchetype.AnimMixingPotTileReplace when request.Data is BoardPosition position:
                return Spray(tile, tileView.Component, position, cancellationToken);
            case MixingPot_TileArchetype.AnimMixingPotHit:
                tileView.Component.PlayFilledAnim(-tile.MixCount); // the event PerfumeFilled counts down: -1, -2
                return Task.CompletedTask;
            case MixingPot_TileArchetype.AnimMixingPotFullyFilled:
                tileView.Component.PlayFullyFilledAnim().Forget($"The filling of {tile}");
                return Task.CompletedTask;
            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
    }

    async Task Spray(MixingPot_Tile tile, MixingPotSpriteRenderer pot, BoardPosition position, CancellationToken cancellationToken)
    {
        SendEmptiedEvent(tile);
        await pot.WaitSpray();
        bool isNearLeftEdge = tile.Position.X < 2;
        var direction = isNearLeftEdge ? Vector2.UnitX : -Vector2.UnitX;
        var icon = BoardUI.ViewLibrary.GetColourTileIcon(tile.SpawnColour);
        await FlyPiece(icon, pot.FlyoutSpawnPos, position, direction, pot.FlyoutScaleUpDuration, cancellationToken);
    }
}
