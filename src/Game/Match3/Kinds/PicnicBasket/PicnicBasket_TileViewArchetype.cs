using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A basket out of which a cake rises with each hit; at the third all leap out. It is bare while the goal needs no more.</summary>
public class PicnicBasket_TileViewArchetype : PieceMaker_TileViewArchetype<Component_TileViewData<PicnicBasket_ViewBehaviour>>
{
    static readonly int stageParameter = Animator.Hash("Stage");
    static readonly int tapTrigger = Animator.Hash("Tap");
    static readonly int inactiveParameter = Animator.Hash("Inactive");

    public required Picture CakeFlyoutSprite { get; set; }

    /// <summary>Seconds in which a flying cake grows to its size.</summary>
    public float FlyoutScaleTime { get; set; } = .5f;

    protected override void OnTileUpdate(MixingPot_Tile tile, Component_TileViewData<PicnicBasket_ViewBehaviour> tileView, BoardController boardController)
    {
        base.OnTileUpdate(tile, tileView, boardController);
        var basket = tileView.Component;
        var rules = (PicnicBasket_TileArchetype)tile.TileArchetype;
        basket.Animator.SetBool(inactiveParameter, !rules.HasCakesToSpawn(boardController.BoardState, ignorePending: true));
        basket.Animator.SetInteger(stageParameter, basket.ProcessedFills < basket.QueuedFills ? PieceMaker_TileArchetype.MixCountToSpawn : tile.MixCount);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, MixingPot_Tile tile, Component_TileViewData<PicnicBasket_ViewBehaviour> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileSelected: tileView.Component.Animator.SetTrigger(tapTrigger); break;
            case PicnicBasket_TileArchetype.AnimPicnicBasketHit: EventManager.Fire(this, new PicnicBasketHit()); break;
            case PicnicBasket_TileArchetype.AnimPicnicBasketFullyFilled: tileView.Component.QueuedFills++; break;
            case PicnicBasket_TileArchetype.AnimPicnicBasketTileReplace when request.Data is BoardPosition position:
                return HandOut(tile, tileView.Component, position, cancellationToken);
            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
        return Task.CompletedTask;
    }

    async Task HandOut(MixingPot_Tile tile, PicnicBasket_ViewBehaviour basket, BoardPosition position, CancellationToken cancellationToken)
    {
        SendEmptiedEvent(tile);
        int fill = basket.QueuedFills;
        await Wait.Until(() => basket.ProcessedFills >= fill || !basket.IsOn, cancellationToken);
        EventManager.Fire(this, new PicnicCakeSpawn());
        await FlyPiece(CakeFlyoutSprite, basket.FlyoutStartPosition, position, Vector2.UnitY, FlyoutScaleTime, cancellationToken);
        EventManager.Fire(this, new PicnicCakeLand());
    }
}
