namespace Lumavale.Match3;

public class Assist_TileArchetype : TileArchetype<Assist_Tile>;
