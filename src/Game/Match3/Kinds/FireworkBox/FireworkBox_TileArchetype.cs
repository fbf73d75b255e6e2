namespace Lumavale.Match3;

public class FireworkBox_TileArchetype : TileArchetype<FireworkBox_Tile>;
