namespace Lumavale.Match3;

/// <summary>
/// The cell that a blast carries along, such as a petal: a ray picks up the first that it passes and leaves copies on all the floor behind it.
/// </summary>
sealed class CarriedCell(BoardState board, Cell? cell)
{
    readonly HashSet<BoardPosition> positions = [];
    bool isCarried;

    /// <summary>Begins a new ray in the middle of the blast. If the blast has a cell already, the ray carries it from the start.</summary>
    public void StartRay() => isCarried = cell != null;

    public void Pass(BoardPosition position)
    {
        if (board.Positioning.GetCellAtPosition(position, mustHoldTiles: true) == null) isCarried = false;
        else if (isCarried) positions.Add(position);
        else if (board.Positioning.AnyCellHasTag(position, CellTag.DamageSpreadable, out var found))
        {
            cell = found;
            isCarried = true;
        }
    }

    /// <summary>Leaves a copy at a position that the blast has hit, if a ray has carried the cell there.</summary>
    public void LeaveAt(BoardPosition position)
    {
        if (cell != null && positions.Contains(position)) BombDamage.SpawnSpreadable(cell, position, board);
    }
}
