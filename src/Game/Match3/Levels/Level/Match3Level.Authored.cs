namespace Lumavale.Match3;

// The authored form of a level: what an XML file adds to the plain values.
public sealed partial class Match3Level
{
    /// <summary>A picture of the board, as <see cref="LevelPicture"/> reads it.</summary>
    [Shorthand]
    public string? Board { get; set; }

    /// <summary>Codes of this level's picture, besides those that all levels share.</summary>
    public Dictionary<char, Placement[]> Legend { get; set; } = [];

    protected override void OnLoaded()
    {
        foreach (var section in Sections)
        {
            foreach (var condition in (section?.ProgressionConditions ?? []).OfType<CompleteGoal_Condition>())
                condition.Goal = Goals.ElementAtOrDefault(condition.GoalNumber - 1);
        }
        if (Board == null) return;

        var shared = Assets.Load<LevelLegend>(LevelLegend.SharedKey);
        var picture = new LevelPicture(Board, shared, Legend, problem => new ContentException(Key, problem));
        (Cells, Tiles, Walls) = ([.. picture.Cells], [.. picture.Tiles], [.. picture.Walls]);
        if (Spawners.Length == 0)
        {
            var spawner = (Spawner)Activator.CreateInstance(shared.Spawner.GetSpawnerType())!;
            spawner.SpawnerArchetype = shared.Spawner;
            Spawners = [spawner];
        }
        foreach (var spawner in Spawners)
            if (spawner is { EntryRegions.PointCount: 0 }) spawner.EntryRegions.Points = [.. picture.FindEntries()];
    }
}
