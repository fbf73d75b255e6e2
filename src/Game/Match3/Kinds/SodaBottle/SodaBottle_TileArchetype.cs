namespace Lumavale.Match3;

public class SodaBottle_TileArchetype : TileArchetype<SodaBottle_Tile>;
