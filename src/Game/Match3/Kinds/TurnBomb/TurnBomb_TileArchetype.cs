namespace Lumavale.Match3;

public class TurnBomb_TileArchetype : StandardColour_Base_TileArchetype<TurnBomb_Tile>;
