namespace Lumavale.Match3;

public class Medallion_TileArchetype : TileArchetype<Tile>;
