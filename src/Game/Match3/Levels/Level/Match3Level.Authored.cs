namespace Lumavale.Match3;

// What only an authored level has: the values that its XML file fills, and the checks when it is loaded.
public sealed partial class Match3Level
{
    /// <summary>A picture of the board, as <see cref="LevelPicture"/> reads it.</summary>
    [Shorthand]
    public string? Board { get; set; }

    /// <summary>Codes of this level's picture, besides those that all levels share.</summary>
    public Dictionary<char, Placement[]> Legend { get; set; } = [];

    internal IEnumerable<CompleteGoal_Condition> GoalConditions =>
        Sections.SelectMany(section => section?.ProgressionConditions ?? []).OfType<CompleteGoal_Condition>();

    protected override void OnLoaded()
    {
        foreach (var condition in GoalConditions) condition.Goal = Goals.ElementAtOrDefault(condition.GoalNumber - 1);
        if (Board == null) return;

        var shared = Assets.Load<LevelLegend>(LevelLegend.SharedKey);
        var picture = new LevelPicture(Board, shared, Legend, problem => Assets.Locate(this, $"{nameof(Board)}: {problem}"));
        Cells = [.. picture.Cells];
        Tiles = [.. picture.Tiles];
        Walls = [.. picture.Walls];
        if (Spawners.Length == 0)
        {
            var spawner = (Spawner)Activator.CreateInstance(shared.Spawner.GetSpawnerType())!;
            spawner.SpawnerArchetype = shared.Spawner;
            Spawners = [spawner];
        }
        foreach (var spawner in Spawners)
            if (spawner is { EntryRegions.PointCount: 0 }) spawner.EntryRegions.Points = [.. picture.FindEntries()];
        // The check needs the game's authored settings. A level that is loaded before them is checked when its board is made.
        if (CoreMatch3Settings.Registered is { Key.Length: > 0 }) CheckAuthored();
    }

    void CheckAuthored()
    {
        BoardState board;
        try { board = TryOutPieces(); }
        catch (InvalidDataException refusal) { throw new ContentException(Key, refusal.Message); }

        var outside = board.AllCells.Where(cell => cell.CellArchetype.AllowTiles).Select(cell => cell.BoardPosition).ToHashSet();
        for (int section = 0; section < board.LevelSections.Length; section++)
        {
            outside.RemoveWhere(board.IsInPlay);
            board.SetNextSectionActive();
        }
        if (outside.Count == 0) return;
        string places = string.Join(", ", outside.Select(BoardToLevelPos));
        EngineLog.Error(Assets.Locate(this, $"{nameof(Board)}: Cells outside every section are never in play: {places}").Message);
    }
}
