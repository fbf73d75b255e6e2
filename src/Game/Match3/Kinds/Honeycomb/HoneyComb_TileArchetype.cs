namespace Lumavale.Match3;

public class HoneyComb_TileArchetype : TileArchetype<HoneyComb_Tile>;
