namespace Lumavale.Match3;

public class Ribbon_TileArchetype : TileArchetype<Ribbon_Tile>;
