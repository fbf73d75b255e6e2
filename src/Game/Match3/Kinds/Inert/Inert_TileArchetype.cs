namespace Lumavale.Match3;

public class Inert_TileArchetype : TileArchetype<Tile>;
