namespace Lumavale.Match3;

public class IceCube_TileArchetype : TileArchetype<IceCube_Tile>
{
    public IceCarpet_CellArchetype? IceCarpetArchetype { get; set; }
}
