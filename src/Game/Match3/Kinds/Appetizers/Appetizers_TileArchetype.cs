namespace Lumavale.Match3;

public class Appetizers_TileArchetype : TileArchetype<Appetizers_Tile>;
