namespace Lumavale.Match3;

public class ColouredBox_TileArchetype : TileArchetype<ColouredBox_Tile>;
