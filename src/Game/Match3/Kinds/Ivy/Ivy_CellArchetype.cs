namespace Lumavale.Match3;

/// <summary>Ivy around a tile, which neither swaps nor matches. Matches beside it cut the ivy, unless the matched piece has only just come into ivy.</summary>
public class Ivy_CellArchetype : Holding_CellArchetype
{
    protected override bool FreesTileLate => false;

    protected override TileHold Hold => TileHold.Invincible | TileHold.NoSwap | TileHold.NoMatch;

    protected override void OnCellSpawned(Lock_Cell cell, Tile? tile, BoardState board)
    {
        if (tile != null) LockTile(cell, tile);
    }

    protected override void OnCellMatchedAdjacent(Lock_Cell cell, Tile matchedTile, BoardState board)
    {
        if (!BombDamage.TileHasIvy(board, matchedTile)) cell.Damage(1, board);
    }
}
