/*
 * Connects the untyped calls of the board's view code with typed hooks for one kind of tile. The
 * sealed overrides cast the tile and its view data and pass them on, so a derived kind overrides
 * the OnTile and Run hooks and needs no casts. CreateViewData makes the very type that those casts
 * expect, which is why a view must stay with the archetype that made it. Apart from
 * OnTileDestroyed, the default hooks do nothing.
 */
namespace Lumavale.Match3.View;

/// <summary>
/// The base of every look of a tile. Its hooks receive the kind's own record and view data; data of another class is an error. A kind overrides the few hooks
/// that it needs.
/// </summary>
public class TileViewArchetype<TileType, TileViewType> : BaseTileViewArchetype
    where TileType : Tile where TileViewType : TileViewData, new()
{
    /// <summary>
    /// The default is a finished task, so a caller that awaits it goes on without delay. An
    /// override returns a task that lasts as long as the caller should wait.
    /// </summary>
    protected virtual Task RunTileAnimation(
        TileAnimationEvent request, TileType tile, TileViewType tileView, BoardController boardController, CancellationToken cancellationToken) =>
        Task.CompletedTask;

    /// <inheritdoc cref="BaseTileViewArchetype.SpawnGoalIconFlyout"/>
    protected virtual ValueTask<FlyoutParams?> SpawnGoalIconFlyout(TileType tile, TileViewType tileView, CancellationToken cancellationToken) => default;

    /// <summary>Called once for each board, not for each tile.</summary>
    protected virtual void OnTileViewInit(TileType tile, TileViewType tileView, BoardController boardController) { }

    /// <summary>
    /// Builds what the view shows. Sprite and scene object kinds make their object here and store
    /// it in the view data, where the later hooks find it.
    /// </summary>
    protected virtual void OnTileCreated(TileType tile, TileViewType tileView, BoardController boardController) { }

    /// <summary>
    /// An override must call this base, as it sets the tile's state. A Matched tile stays Matched;
    /// one in any other state becomes Destroyed, which for instance makes a falling view end its
    /// fall at the end of its leg.
    /// </summary>
    protected virtual void OnTileDestroyed(TileType tile, TileViewType tileView, BoardController boardController)
    {
        // A tile is still in play when its board ends. This tells its running animations that it has gone.
        if (tile.State != TileState.Matched) tile.State = TileState.Destroyed;
    }

    /// <summary>
    /// Sprite tiles choose their picture anew here, but leave it alone once health has reached
    /// zero.
    /// </summary>
    protected virtual void OnTileDamaged(TileType tile, TileViewType tileView, BoardController boardController) { }

    /// <summary>
    /// Sprite tiles refresh here too, so that a change of state which brings no damage still
    /// becomes visible.
    /// </summary>
    protected virtual void OnTileTick(TileType tile, TileViewType tileView, BoardController boardController) { }

    protected virtual void OnTileUpdate(TileType tile, TileViewType tileView, BoardController boardController) { }

    protected virtual void OnTileSwapped(TileType tile, BoardPosition swapPosition, TileViewType tileView, BoardController boardController) { }

    protected virtual void OnTileShuffled(TileType tile, TileViewType tileView, BoardController boardController) { }

    protected virtual void OnTileHint(
        TileType tile, TileViewType tileView, BoardPosition hintMovePosition, BoardController boardController, AnimationSettings animationSettings)
    { }

    protected virtual void OnTileHintGroup(TileType tile, TileViewType tileView, AnimationSettings animationSettings) { }

    /// <summary>
    /// Runs for both selecting and letting go, told apart by selected. With wasSwap an override can
    /// tell a plain touch from a move: template tiles shake when selected and wasSwap are both
    /// false.
    /// </summary>
    protected virtual void OnTileSelected(TileType tile, TileViewType tileView, IAnimationSettings animationSettings, bool selected, bool wasSwap) { }

    /// <summary>
    /// The new() constraint allows this. Data made here passes the casts below, also when it is
    /// handed over as plain TileViewData.
    /// </summary>
    public sealed override TileViewData CreateViewData() => new TileViewType();

    /// <summary>
    /// Sealed, so that a kind cannot bypass the casts. A tile or view data of another class throws
    /// InvalidCastException here, before the hook runs.
    /// </summary>
    public sealed override Task RunAnimation(
        TileAnimationEvent request, Tile tile, TileViewData tileView, BoardController boardController, CancellationToken cancellationToken) =>
        RunTileAnimation(request, (TileType)tile, (TileViewType)tileView, boardController, cancellationToken);

    /// <summary>
    /// Differs from the hook of the same name by its parameter types; the casts make the compiler
    /// pick the typed one, so this does not call itself.
    /// </summary>
    public sealed override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Tile tile, TileViewData tileView, CancellationToken cancellationToken) =>
        SpawnGoalIconFlyout((TileType)tile, (TileViewType)tileView, cancellationToken);

    public sealed override void OnInit(Tile tile, TileViewData tileView, BoardController boardController) =>
        OnTileViewInit((TileType)tile, (TileViewType)tileView, boardController);

    public sealed override void OnCreated(Tile tile, TileViewData tileView, BoardController boardController) =>
        OnTileCreated((TileType)tile, (TileViewType)tileView, boardController);

    public sealed override void OnDestroyed(Tile tile, TileViewData tileView, BoardController boardController) =>
        OnTileDestroyed((TileType)tile, (TileViewType)tileView, boardController);

    public sealed override void OnDamaged(Tile tile, TileViewData tileView, BoardController boardController) =>
        OnTileDamaged((TileType)tile, (TileViewType)tileView, boardController);

    public sealed override void OnTick(Tile tile, TileViewData tileView, BoardController boardController) =>
        OnTileTick((TileType)tile, (TileViewType)tileView, boardController);

    public sealed override void OnUpdate(Tile tile, TileViewData tileView, BoardController boardController) =>
        OnTileUpdate((TileType)tile, (TileViewType)tileView, boardController);

    /// <summary>
    /// The hook takes the swap position before the view data, as this method does.
    /// </summary>
    public sealed override void OnSwapped(Tile tile, BoardPosition swapPosition, TileViewData tileView, BoardController boardController) =>
        OnTileSwapped((TileType)tile, swapPosition, (TileViewType)tileView, boardController);

    public sealed override void OnShuffled(Tile tile, TileViewData tileView, BoardController boardController) =>
        OnTileShuffled((TileType)tile, (TileViewType)tileView, boardController);

    public sealed override void OnHint(
        Tile tile, TileViewData tileView, BoardPosition hintMovePosition, BoardController boardController, AnimationSettings animationSettings) =>
        OnTileHint((TileType)tile, (TileViewType)tileView, hintMovePosition, boardController, animationSettings);

    public sealed override void OnHintGroup(Tile tile, TileViewData tileView, AnimationSettings animationSettings) =>
        OnTileHintGroup((TileType)tile, (TileViewType)tileView, animationSettings);

    /// <summary>
    /// Passes selectionOn as the hook's selected.
    /// </summary>
    public sealed override void OnSelected(
        Tile tile, TileViewData viewData, IAnimationSettings animationSettings, bool selectionOn, bool wasSwap) =>
        OnTileSelected((TileType)tile, (TileViewType)viewData, animationSettings, selectionOn, wasSwap);
}
