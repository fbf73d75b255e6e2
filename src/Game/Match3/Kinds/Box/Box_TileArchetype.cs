namespace Lumavale.Match3;

/// <summary>A box that loses a layer to each match beside it and to each hit.</summary>
public class Box_TileArchetype : TileArchetype<Tile>
{
    protected override string GetTileCode(Tile tile) => GetCodeWithHealth(tile);

    protected override int GetTileGoalDistance(Tile tile, BoardState board, int requiredCount) => tile.Health;

    protected override void OnTileMatchedAdjacent(Tile tile, Tile matchedTile, TileMatch match, BoardState board) => tile.Damage(1, board);
}
