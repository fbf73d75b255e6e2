namespace Lumavale.Match3;

public class Lock_CellArchetype : CellArchetype<Lock_Cell>
{
    /// <summary>The weight of each point of health towards the goals, over a tile that is no coloured piece.</summary>
    public float DifficultyOverObstacle { get; set; } = 2.75f;

    public float DifficultyOverColour { get; set; } = 1.5f;
}
