namespace Lumavale.Match3;

/// <summary>Petals on the floor; bushes scatter more of them.</summary>
public class Petal_CellArchetype : Carpet_CellArchetype
{
    // A bush covers 4 places and lays 16 cells.
    protected override int CountHiddenUnder(Tile tile) => tile.TileArchetype is Bush_TileArchetype ? 4 : 0;
}
