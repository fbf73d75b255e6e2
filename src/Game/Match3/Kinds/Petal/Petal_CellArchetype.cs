namespace Lumavale.Match3;

/// <summary>Petals on the floor; bushes scatter more of them.</summary>
public class Petal_CellArchetype : Carpet_CellArchetype
{
    // A bush lays 16 cells, 4 for each place that it covers.
    protected override int CountHiddenUnder(Tile tile) => tile.TileArchetype is Bush_TileArchetype ? 4 : 0;
}
