namespace Lumavale.Match3;

public class Gemstone_TileArchetype : TileArchetype<Tile>
{
    /// <summary>The distance to the goal while both layers stand.</summary>
    public int SecondLayerDistance { get; set; } = 3;

    public int FirstLayerDistance { get; set; } = 1;
}
