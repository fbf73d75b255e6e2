namespace Lumavale.Match3.View;

/// <summary>
/// The look of a kind of tile as the board's view calls it. A kind derives from <see cref="TileViewArchetype{TileType, TileViewType}"/> or one
/// of the classes below that, whose hooks receive the kind's own record and view data.
/// </summary>
public abstract class BaseTileViewArchetype : BaseViewArchetype
{
    /// <summary>The player can select the tile: that is shown, and the rest of the game hears of it.</summary>
    public bool IsSelectable { get; set; }

    public abstract TileViewData CreateViewData();

    /// <summary>Shows what the rules ask for by a name. The task ends with the animation; one for an unknown name is over at once.</summary>
    public abstract Task RunAnimation(
        TileAnimationEvent request, Tile tile, TileViewData tileView, BoardController boardController, CancellationToken cancellationToken);

    /// <summary>
    /// A goal counts the tile, or will when it has left the board. Answers the icon that flies there, as soon as it is to leave; none: the goal's number
    /// changes without a flight.
    /// </summary>
    public abstract ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Tile tile, TileViewData tileView, CancellationToken cancellationToken);

    /// <summary>Once for each board, before the first view is created.</summary>
    public abstract void OnInit(Tile tile, TileViewData tileView, BoardController boardController);

    public abstract void OnCreated(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>The view goes: the tile has left the board and its view is at rest, or the board ends.</summary>
    public abstract void OnDestroyed(Tile tile, TileViewData tileView, BoardController boardController);

    public abstract void OnDamaged(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>After each tick of the board.</summary>
    public abstract void OnTick(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>Each frame.</summary>
    public abstract void OnUpdate(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>A swap towards the position begins, or is taken back.</summary>
    public abstract void OnSwapped(Tile tile, BoardPosition swapPosition, TileViewData tileView, BoardController boardController);

    /// <summary>A shuffle has given the tile a new position.</summary>
    public abstract void OnShuffled(Tile tile, TileViewData tileView, BoardController boardController);

    /// <summary>A possible move is shown: the tile to the position or, when that is its own, a tap.</summary>
    public abstract void OnHint(
        Tile tile, TileViewData tileView, BoardPosition hintMovePosition, BoardController boardController, AnimationSettings animationSettings);

    /// <summary>The tile would be part of the match that the hinted move makes.</summary>
    public abstract void OnHintGroup(Tile tile, TileViewData tileView, AnimationSettings animationSettings);

    public abstract void OnSelected(Tile tile, TileViewData viewData, IAnimationSettings animationSettings, bool selectionOn, bool wasSwap);
}
