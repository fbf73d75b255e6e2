namespace Lumavale.Match3;

/// <summary>Lets its doves out when it breaks; each takes the place of a coloured piece.</summary>
public class Birdhouse_TileArchetype : TileArchetype<Tile>
{
    public TileFactory? DoveTileFactory { get; set; }

    /// <summary>The distance to the goal for each point of health.</summary>
    public int BaseHealthDifficulty { get; set; } = 2;
}
