namespace Lumavale.Match3;

public class LightBulb_TileArchetype : TileArchetype<LightBulb_Tile>;
