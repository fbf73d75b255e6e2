namespace Lumavale.Match3;

/// <summary>A gem in rock. Only a blast breaks the rock; then matches reach the gem, too.</summary>
public class Gemstone_TileArchetype : TileArchetype<Tile>
{
    /// <summary>The distance to the goal while both layers stand.</summary>
    public int SecondLayerDistance { get; set; } = 3;

    public int FirstLayerDistance { get; set; } = 1;

    protected override string GetTileCode(Tile tile) => GetCodeWithHealth(tile);

    protected override int GetTileGoalDistance(Tile tile, BoardState board, int requiredCount) =>
        tile.Health == 2 ? SecondLayerDistance : FirstLayerDistance;

    protected override void OnTileMatchedAdjacent(Tile tile, Tile matchedTile, TileMatch match, BoardState board)
    {
        if (tile.Health <= 1) tile.Damage(1, board);
    }
}
