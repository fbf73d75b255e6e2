namespace Lumavale.Match3;

/// <summary>Tape around a place: a tile in it can move on, but does not match until matches beside it have torn the tape.</summary>
public class PoliceTape_CellArchetype : Holding_CellArchetype
{
    protected override TileHold Hold => TileHold.Invincible | TileHold.NoMatch | TileHold.NoGoal;

    protected override void OnCellFilled(Lock_Cell cell, Tile tile, BoardState board) => HoldOnly(tile, cell, board);

    protected override void OnCellMatchedAdjacent(Lock_Cell cell, Tile matchedTile, BoardState board) => cell.Damage(1, board);
}
