namespace Lumavale.Match3;

/// <summary>Loses a layer to each hit; matches beside it do nothing.</summary>
public class Medallion_TileArchetype : TileArchetype<Tile>
{
    protected override string GetTileCode(Tile tile) => GetCodeWithHealth(tile);

    protected override int GetTileGoalDistance(Tile tile, BoardState board, int requiredCount) => tile.Health;
}
