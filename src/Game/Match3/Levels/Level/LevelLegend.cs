namespace Lumavale.Match3;

/// <summary>What every authored level knows without saying it.</summary>
[Forgiving]
public sealed class LevelLegend : Asset
{
    public const string SharedKey = "levels/legend";

    /// <summary>Lies under everything that brings no ground of its own.</summary>
    public static CellFactory Floor => Assets.Load<CellFactory>("kinds/floor/floor");

    /// <summary>Fills the board of a level that names no spawners.</summary>
    public static BaseSpawnerArchetype Spawner => Assets.Load<BaseSpawnerArchetype>("kinds/colours/spawner");

    /// <summary>What '.' stands for.</summary>
    public static Placement[] AnyColour => [Placement.Parse("kinds/colours/any")];

    /// <summary>What the codes of a board's picture stand for: cells from the ground up, and a tile.</summary>
    public Dictionary<char, Placement[]> Codes { get; set; } = [];

    protected override void OnLoaded()
    {
        // What has lost its value is no empty place.
        foreach (var (code, placements) in Codes)
            if (placements.Length == 0) Codes.Remove(code);
    }
}
