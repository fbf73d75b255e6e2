namespace Lumavale.Match3;

public class Box_TileArchetype : TileArchetype<Tile>;
