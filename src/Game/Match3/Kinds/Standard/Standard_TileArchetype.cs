namespace Lumavale.Match3;

/// <summary>A kind that has no rules but its settings.</summary>
public class Standard_TileArchetype : TileArchetype<Tile>;
