namespace Lumavale.Match3;

/// <summary>Measures the distance to its goal by the shortest way instead of straight down.</summary>
public class GravityCollectibleComplex_TileArchetype : GravityCollectible_TileArchetype;
