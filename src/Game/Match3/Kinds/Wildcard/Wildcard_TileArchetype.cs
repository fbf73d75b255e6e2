namespace Lumavale.Match3;

/// <summary>A coloured piece without a colour of its own: a swap gives it the colour of the best match there.</summary>
public class Wildcard_TileArchetype : StandardColour_TileArchetype;
