namespace Lumavale.Match3;

/// <summary>Thin ice on the floor; ice cubes leave more of it.</summary>
public class IceCarpet_CellArchetype : Carpet_CellArchetype
{
    protected override int CountHiddenUnder(Tile tile) => tile.TileArchetype is IceCube_TileArchetype ? 9 : 0;
}
