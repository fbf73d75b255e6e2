namespace Lumavale.Match3;

public class TurnCase_TileArchetype : TileArchetype<TurnCase_Tile>;
