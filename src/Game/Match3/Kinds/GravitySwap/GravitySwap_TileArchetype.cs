namespace Lumavale.Match3;

public class GravitySwap_TileArchetype : TileArchetype<GravitySwap_Tile>;
