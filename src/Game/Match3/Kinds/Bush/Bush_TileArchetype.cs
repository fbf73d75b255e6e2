namespace Lumavale.Match3;

public class Bush_TileArchetype : TileArchetype<Bush_Tile>
{
    public Petal_CellArchetype? PetalArchetype { get; set; }
}
