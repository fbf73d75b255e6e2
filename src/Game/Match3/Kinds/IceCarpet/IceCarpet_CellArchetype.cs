namespace Lumavale.Match3;

/// <summary>Thin ice on the floor; ice cubes leave more of it.</summary>
public class IceCarpet_CellArchetype : Carpet_CellArchetype
{
    // An ice cube lays a cell on its own place and on the eight around it.
    protected override int CountHiddenUnder(Tile tile) => tile.TileArchetype is IceCube_TileArchetype ? 9 : 0;
}
