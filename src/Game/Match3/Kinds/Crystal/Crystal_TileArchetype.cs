namespace Lumavale.Match3;

/// <summary>Only power-ups grind a crystal down. Each takes one cell at the far end, however many it hits; with the last cell the rock goes, too.</summary>
public class Crystal_TileArchetype : Retracting_TileArchetype<Crystal_Tile>
{
    public Crystal_TileArchetype() => AoEDoesOneDamage = true;

    protected override int GetTileHealthPriority(Crystal_Tile tile, BoardState board) =>
        tile.CollectablesRemaining < 1 ? TilePriority.PRIORITY_NONE : base.GetTileHealthPriority(tile, board);

    // Only a disco ball calls this, and it doesn't hurt a crystal.
    protected override void OnTileDamagedAdjacent(Crystal_Tile tile, int amount, BoardState board, Tile damageSource, Tile adjacentTile)
    {
        if (adjacentTile is not StandardColour_Tile && damageSource is not Bomb_Tile { BombType: BombType.DiscoBall })
            base.OnTileDamagedAdjacent(tile, amount, board, damageSource, adjacentTile);
    }

    protected override async Task Retract(Crystal_Tile tile, BoardState board)
    {
        await MoveCrystalTiles(tile, board);
        await tile.RunAnimationAsync(new(BoardAnimations.TileCollected, tile), null, board);
    }

    static Task MoveCrystalTiles(Crystal_Tile tile, BoardState board)
    {
        var farEnd = tile.Along(tile.CollectablesRemaining);
        if (!board.Positioning.TryGetTileAtPosition(farEnd, out var found) || found != tile) throw new InvalidOperationException("could not find tile to move");
        board.Tiles[farEnd] = null;
        tile.CollectablesRemaining--;
        tile.Size = Crystal_Tile.SizeOf(tile.Direction, tile.CollectablesRemaining);

        // Nothing falls onto the tip before it has sunk out of the way.
        var heldCells = new HeldCells(board);
        heldCells.Add(board.Positioning.GetCellAtPosition(farEnd));
        return heldCells.ReleaseAfter(tile.RunAnimationAsync(new(BoardAnimations.TileShiftPosition, tile), null, board));
    }
}
