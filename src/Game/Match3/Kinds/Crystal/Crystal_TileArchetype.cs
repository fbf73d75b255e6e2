namespace Lumavale.Match3;

public class Crystal_TileArchetype : TileArchetype<Crystal_Tile>;
