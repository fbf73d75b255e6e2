namespace Lumavale.Match3;

public class Chain_TileArchetype : TileArchetype<Tile>;
