namespace Lumavale.Match3.View;

/// <summary>
/// The look of a kind of tile as the board's view calls it. A kind derives from <see cref="TileViewArchetype{TileType, TileViewType}"/> or one
/// of the classes below that, whose hooks receive the kind's own record and view data.
/// </summary>
public abstract class BaseTileViewArchetype : BaseViewArchetype
{
    /// <summary>True when a selection of the tile is shown, and the rest of the game hears of it.</summary>
    public bool IsSelectable { get; set; }

    public abstract TileViewData CreateViewData();

    /// <summary>Plays the animation that the rules ask for by its name. The task ends with the animation, and at once if the name is unknown.</summary>
    public abstract Task RunAnimation(
        TileAnimationEvent request, Tile tile, TileViewData tileView, BoardController boardController, CancellationToken cancellationToken);

    /// <summary>
    /// Called for a tile that counts towards a goal. The task ends when the tile's icon can leave, and returns the icon's flight; with null, the goal's
    /// number changes without one.
    /// </summary>
    public abstract ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Tile tile, TileViewData tileView, CancellationToken cancellationToken);

    /// <summary>Called once for each board, before <see cref="OnCreated"/> of the first view.</summary>
    public abstract void OnInit(Tile tile, TileViewData tileView, BoardController boardController);

    public abstract void OnCreated(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>Called when the view ends: the tile has left the board and its view is at rest, or the board ends.</summary>
    public abstract void OnDestroyed(Tile tile, TileViewData tileView, BoardController boardController);

    public abstract void OnDamaged(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>Called after each tick of the board.</summary>
    public abstract void OnTick(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>Called in each frame.</summary>
    public abstract void OnUpdate(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>Called to show a swap towards the position or, when that is the tile's own, the way back.</summary>
    public abstract void OnSwapped(Tile tile, BoardPosition swapPosition, TileViewData tileView, BoardController boardController);

    /// <summary>Called when a shuffle has given the tile a new position.</summary>
    public abstract void OnShuffled(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>Called to hint at a move of the tile to the position or, when that is the tile's own, at a tap.</summary>
    public abstract void OnHint(
        Tile tile, TileViewData tileView, BoardPosition hintMovePosition, BoardController boardController, AnimationSettings animationSettings);

    /// <summary>Called for each tile of the hinted tile's kind that the move would match.</summary>
    public abstract void OnHintGroup(Tile tile, TileViewData tileView, AnimationSettings animationSettings);

    public abstract void OnSelected(Tile tile, TileViewData viewData, IAnimationSettings animationSettings, bool selectionOn, bool wasSwap);
}
