namespace Lumavale.Match3;

/// <summary>Only stands in the way; matches do nothing to it.</summary>
public class Inert_TileArchetype : TileArchetype<Tile>;
