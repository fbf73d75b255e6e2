namespace Lumavale.Match3;

public class Honey_TileArchetype : TileArchetype<Honey_Tile>;
