namespace Lumavale.Match3;

/// <summary>Falls with the tiles and is collected at the end of its way.</summary>
public class GravityCollectible_TileArchetype : TileArchetype<Tile>;
