namespace Lumavale.Match3;

/// <summary>Stands in the way until a power-up clears it; matches do nothing to it.</summary>
public class Inert_TileArchetype : TileArchetype<Tile>;
