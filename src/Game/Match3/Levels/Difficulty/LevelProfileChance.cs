namespace Lumavale.Match3;

/// <summary>The chance that a new piece blocks its colour for the next ones, in a range of levels.</summary>
public sealed class LevelProfileChance
{
    public int StartLevel { get; set; }

    public int EndLevel { get; set; }

    public float SpawnChance { get; set; } = 0.15f;
}
