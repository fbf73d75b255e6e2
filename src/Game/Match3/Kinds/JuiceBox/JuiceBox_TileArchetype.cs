namespace Lumavale.Match3;

public class JuiceBox_TileArchetype : TileArchetype<JuiceBox_Tile>;
