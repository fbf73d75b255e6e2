namespace Lumavale.Match3;

public class ElectricWall_TileArchetype : TileArchetype<ElectricWall_Tile>;
