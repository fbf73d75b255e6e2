namespace Lumavale.Match3;

/// <summary>
/// A view whose animations take a few steps each, by chance, and whose timings are a few frames. Like the real one it asks a falling tile to
/// go on when a leg of its fall ends.
/// </summary>
sealed class SlowBoardView(RandomStream chance) : IBoardView
{
    public const string Failure = "The view has failed";

    readonly List<(TaskCompletionSource Done, int Steps, Tile? Falling, string Name)> running = [];

    /// <summary>The names of the animations that were waited for.</summary>
    public SortedSet<string> Asked { get; } = new(StringComparer.Ordinal);

    /// <summary>The animation of this name ends with an error.</summary>
    public string? Failing { get; init; }

    public bool AnimationsEnabled { get; set; } = true;

    public IAnimationSettings AnimationSettings { get; } = new Timings();

    public Task RunAnimation(TileAnimationEvent request, bool returnTask)
    {
        if (!returnTask) return Task.CompletedTask;
        return Run(request.AnimType, request.AnimType == BoardAnimations.TileFall ? request.Tile : null);
    }

    public Task RunAnimation(CellAnimationEvent request) => Run(request.AnimType, null);

    public void SetupTileView(Tile tile, BoardPosition position) { }

    /// <summary>Ends what is due. The board may ask for more meanwhile.</summary>
    public void Step(BoardState board)
    {
        for (int i = running.Count - 1; i >= 0; i--)
        {
            var (done, steps, falling, name) = running[i];
            if (steps > 0)
            {
                running[i] = (done, steps - 1, falling, name);
                continue;
            }
            running.RemoveAt(i);
            if (falling is { State: not TileState.Destroyed }) board.Positioning.UpdateFallingTile(falling, true);
            if (name == Failing) done.SetException(new InvalidOperationException(Failure));
            else done.SetResult();
        }
    }

    Task Run(string name, Tile? falling)
    {
        Asked.Add(name);
        var done = new TaskCompletionSource();
        running.Add((done, chance.NextInt(4), falling, name));
        return AnimationsEnabled ? done.Task : Task.CompletedTask;
    }

    sealed class Timings : IAnimationSettings
    {
        public float RadiusBombSpreadSpeed => 0.02f;
        public float BombLockTilesTime => 0.05f;
        public float RowBombDamageSpreadSpeed => 0.02f;
        public float RowBombTileFallDelay => 0.2f;
        public float LargeBombComboRowDelay => 0.05f;
        public float DiscoBallComboReplaceTime => 0.02f;
        public float DiscoBallComboReplaceDelayTime => 0.05f;
        public float DiscoBallComboDestroyDelayTime => 0.05f;
        public float DiscoBallTransitionTime => 0.05f;
        public float DiscoBallComboFireTime => 0.03f;
        public float DiscoDiscoBombSpreadSpeed => 0.02f;
        public float DiscoBallBombExplodeTime => 0.05f;
        public float DestroyDuration => 0.05f;
    }
}
