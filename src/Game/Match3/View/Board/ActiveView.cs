/*
 * Binds one piece to its view data and to the view archetype that draws it. The tile and cell
 * versions keep no logic of their own: each call goes on to the archetype with the piece, its data
 * and, except for the flyout, the board controller. What must last between calls therefore belongs
 * in the view data or the piece. Nothing is caught here, so an exception reaches the caller, who
 * can hand it to Report.
 */
namespace Lumavale.Match3.View;

/// <summary>
/// The picture of one piece: how its kind looks, and what this picture remembers. An error in it is logged once and leaves all others running.
/// </summary>
public abstract class ActiveView<TPiece>(TPiece piece) where TPiece : class
{
    /// <summary>
    /// Set by the first error and not cleared again, so one picture logs at most one error in its
    /// life.
    /// </summary>
    bool hasFailed;

    public TPiece Piece => piece;

    /// <summary>
    /// The derived classes narrow the return type, so code that holds an ActiveTileView gets
    /// TileViewData without a cast.
    /// </summary>
    public abstract BaseViewData ViewData { get; }

    /// <summary>True when the piece was taken off the board.</summary>
    internal abstract bool IsRemoved { get; }

    internal abstract void Update(BoardController boardController);

    internal abstract void Tick(BoardController boardController);

    internal abstract void Destroy(BoardController boardController);

    internal abstract ValueTask<FlyoutParams?> SpawnGoalIconFlyout(CancellationToken cancellationToken);

    /// <summary>
    /// Only limits the logging: a view that fails in 60 updates leaves one entry, but its later
    /// calls still reach the archetype.
    /// </summary>
    internal void Report(Exception error)
    {
        if (!hasFailed) EngineLog.Exception(error, $"The view of {piece}");
        hasFailed = true;
    }
}

public sealed class ActiveTileView(Tile tile, BaseTileViewArchetype viewArchetype, TileViewData viewData) : ActiveView<Tile>(tile)
{
    public BaseTileViewArchetype ViewArchetype => viewArchetype;

    public override TileViewData ViewData => viewData;

    /// <summary>
    /// Read from the piece at each call, so a removal shows at once without a message to the view.
    /// </summary>
    internal override bool IsRemoved => Piece.Removed;

    internal override void Update(BoardController boardController) => viewArchetype.OnUpdate(Piece, viewData, boardController);

    internal override void Tick(BoardController boardController) => viewArchetype.OnTick(Piece, viewData, boardController);

    internal override void Destroy(BoardController boardController) => viewArchetype.OnDestroyed(Piece, viewData, boardController);

    /// <summary>
    /// The result may be null, so a caller has to allow for a piece without a flyout.
    /// </summary>
    internal override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(CancellationToken cancellationToken) =>
        viewArchetype.SpawnGoalIconFlyout(Piece, viewData, cancellationToken);
}

public sealed class ActiveCellView(Cell cell, BaseCellViewArchetype viewArchetype, CellViewData viewData) : ActiveView<Cell>(cell)
{
    public BaseCellViewArchetype ViewArchetype => viewArchetype;

    public override CellViewData ViewData => viewData;

    internal override bool IsRemoved => Piece.Removed;

    internal override void Update(BoardController boardController) => viewArchetype.OnUpdate(Piece, viewData, boardController);

    internal override void Tick(BoardController boardController) => viewArchetype.OnTick(Piece, viewData, boardController);

    internal override void Destroy(BoardController boardController) => viewArchetype.OnDestroyed(Piece, viewData, boardController);

    internal override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(CancellationToken cancellationToken) =>
        viewArchetype.SpawnGoalIconFlyout(Piece, viewData, cancellationToken);
}
