namespace Lumavale.Match3;

public class StandardColour_TileArchetype : StandardColour_Base_TileArchetype<StandardColour_Tile>;
