using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// One piece of the stream of honey, or its end. The pictures are drawn for a stream that runs to the right or upward. A touch anywhere makes the whole
/// stream wobble.
/// </summary>
public class Honey_ViewArchetype : Template_TileViewArchetype<Honey_Tile, Honey_TileViewData>
{
    public required Picture HoneyHorizontalSprite { get; set; }

    public required Picture HoneyHorizontalEndSprite { get; set; }

    public required Picture HoneyVerticalSprite { get; set; }

    public required Picture HoneyVerticalEndSprite { get; set; }

    public Picture GetHoneySprite(Direction direction, bool isEnd)
    {
        if (direction is Direction.Up or Direction.Down) return isEnd ? HoneyVerticalEndSprite : HoneyVerticalSprite;
        return isEnd ? HoneyHorizontalEndSprite : HoneyHorizontalSprite;
    }

    protected override void OnTileCreated(Honey_Tile tile, Honey_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        var direction = Honey_TileArchetype.FindComb(tile, BoardState).Direction;
        var sprite = tileView.SceneObject?.GetBelow<Sprite>() ?? throw new InvalidOperationException($"The template of {Name} has no sprite");
        tileView.SpriteRenderer = sprite;
        sprite.Picture = GetHoneySprite(direction, tile.IsOnEndOfHoneyChain);
        sprite.FlipX = direction == Direction.Left;
        sprite.FlipY = direction == Direction.Down;

        tileView.OnJiggle = (_, jiggle) =>
        {
            if (jiggle.OwningHoneyCombTileId != tile.HoneyCombTileId || tileView.ViewState != ViewState.AtRest) return;
            base.RunTileAnimation(new(BoardAnimations.TileSelected, tile), tile, tileView, boardController, jiggle.CancellationToken)
                .Forget($"The wobble of {tile}");
        };
        EventManager.Listen(tileView.OnJiggle);
    }

    protected override void OnTileDestroyed(Honey_Tile tile, Honey_TileViewData tileView, BoardController boardController)
    {
        if (tileView.OnJiggle is { } listener) EventManager.RemoveListener(listener);
        base.OnTileDestroyed(tile, tileView, boardController);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Honey_Tile tile, Honey_TileViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType == BoardAnimations.TileSelected)
        {
            Effects?.SpawnPFX(Match3PFXType.HoneyTap, tile.Position);
            return BoardUI.RunAnimation(new TileAnimationEvent(BoardAnimations.TileSelected, Honey_TileArchetype.FindComb(tile, BoardState)));
        }
        if (request.AnimType == BoardAnimations.TileShiftPosition && tile.Removed)
            SqueezeIntoJar(tileView.SpriteRenderer!.Object, tile.Position - request.TargetPos);
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    /// <summary>Shrinks the honey as it enters the jar, so that it does not come out on the other side.</summary>
    void SqueezeIntoJar(SceneObject stream, BoardPosition outward)
    {
        var way = BoardUI.BoardToLocalPosition(outward);
        float seconds = AnimationSettings.ConveyorBeltMoveTime; // as long as the shift itself takes
        stream.LocalMoveTo(way / 4, seconds).Eased(Ease.InOutQuart);
        stream.ScaleTo(Vector2.One - Vector2.Abs(way) / 2, seconds).Eased(Ease.InOutQuart);
    }
}
