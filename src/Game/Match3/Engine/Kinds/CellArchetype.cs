namespace Lumavale.Match3;

/// <summary>
/// The base class of the kinds of cell. The hooks get the kind's own class of cell, <typeparamref name="T"/>; a cell of another class throws. A kind overrides
/// only the hooks that it needs. Hooks also run for copies of the board that nobody sees, on the thread of that board: ask <see cref="BoardState.Animates"/>
/// before waiting or sending events.
/// </summary>
public abstract class CellArchetype<T> : BaseCellArchetype where T : Cell
{
    /// <summary>The cell's letters in a board that is written as text.</summary>
    protected virtual string GetCellCode(T cell) => ItemCode;

    protected virtual BoardPosition GetCellFallPosition(T cell, BoardState board) =>
        DirectionUtils.AddDirection(cell.BoardPosition, cell.Gravity);

    /// <summary>Called in the board's first tick, and when the cell is laid during play.</summary>
    protected virtual void OnCellSpawned(T cell, Tile? tile, BoardState board) { }

    /// <summary>Called when a tile has fallen into the cell.</summary>
    protected virtual void OnCellFilled(T cell, Tile tile, BoardState board) { }

    /// <summary>Called when the tile on the cell is part of a match, also if that tile is invincible.</summary>
    protected virtual void OnCellMatched(T cell, Tile tile, TileMatch match, BoardState board) { }

    /// <summary>Called when the tile on the cell touches a match.</summary>
    protected virtual void OnCellMatchedAdjacent(T cell, Tile matchedTile, BoardState board) { }

    protected virtual void OnCellDamaged(T cell, Tile? tile, BoardState board) { }

    protected virtual void OnCellDestroyed(T cell, Tile? tile, BoardState board) { }

    /// <summary>Called when another cell at the same position was destroyed.</summary>
    protected virtual void OnCellStackedCellDestroyed(T cell, Cell stackedCell, Tile? tile, BoardState board) { }

    /// <summary>Called when the tile on the cell was taken off the board.</summary>
    protected virtual void OnCellTileDestroyed(T cell, Tile tile, BoardState board) { }

    protected virtual void OnCellRest(T cell, BoardState board) { }

    protected virtual void OnCellRestAfterMove(T cell, BoardState board) { }

    protected virtual void OnCellRestAfterMoveLate(T cell, BoardState board) { }

    protected virtual void OnCellTick(T cell, BoardState board) { }

    /// <summary>Called twice for each move: in the first tick after it, and when the board comes to rest.</summary>
    protected virtual void OnTurn(T cell, BoardState board) { }

    protected virtual void GetCellGoalDestroyPositions(T cell, BoardState board, List<GoalDestroyInfo> positions) =>
        positions.Add(new(cell.BoardPosition, GetCellPriority(cell, board)));

    protected virtual int GetCellGoalDistance(T cell, BoardState board) => 1;

    protected virtual int GetCellPriority(T cell, BoardState board) => board.Positioning.GetCellHealthPriority(cell);

    public sealed override string GetItemCode(Cell cell) => GetCellCode((T)cell);

    public sealed override BoardPosition GetFallPosition(Cell cell, BoardState board) => GetCellFallPosition((T)cell, board);

    public sealed override void OnSpawned(Cell cell, Tile? tile, BoardState board) => OnCellSpawned((T)cell, tile, board);

    public sealed override void OnFilled(Cell cell, Tile tile, BoardState board) => OnCellFilled((T)cell, tile, board);

    public sealed override void OnMatched(Cell cell, Tile tile, TileMatch match, BoardState board) =>
        OnCellMatched((T)cell, tile, match, board);

    public sealed override void OnMatchedAdjacent(Cell cell, Tile matchedTile, BoardState board) =>
        OnCellMatchedAdjacent((T)cell, matchedTile, board);

    public sealed override void OnDamaged(Cell cell, Tile? tile, BoardState board) => OnCellDamaged((T)cell, tile, board);

    public sealed override void OnDestroyed(Cell cell, Tile? tile, BoardState board) => OnCellDestroyed((T)cell, tile, board);

    public sealed override void OnStackedCellDestroyed(Cell cell, Cell stackedCell, Tile? tile, BoardState board) =>
        OnCellStackedCellDestroyed((T)cell, stackedCell, tile, board);

    public sealed override void OnTileDestroyed(Cell cell, Tile tile, BoardState board) => OnCellTileDestroyed((T)cell, tile, board);

    public sealed override void OnRest(Cell cell, BoardState board) => OnCellRest((T)cell, board);

    public sealed override void OnRestAfterMove(Cell cell, BoardState board) => OnCellRestAfterMove((T)cell, board);

    public sealed override void OnRestAfterMoveLate(Cell cell, BoardState board) => OnCellRestAfterMoveLate((T)cell, board);

    public sealed override void OnTick(Cell cell, BoardState board) => OnCellTick((T)cell, board);

    public sealed override void TellTurn(Cell cell, BoardState board) => OnTurn((T)cell, board);

    public sealed override void GetGoalDestroyPositions(Cell cell, BoardState board, List<GoalDestroyInfo> positions) =>
        GetCellGoalDestroyPositions((T)cell, board, positions);

    public sealed override int GetGoalDistance(Cell cell, BoardState board) => GetCellGoalDistance((T)cell, board);
}
