namespace Lumavale.Match3;

// From a level to a board that is ready to be played.
public sealed partial class BoardController
{
    /// <summary>Most ticks that a new board may take to come to rest. No sensible board needs as many; one that does would go on for ever.</summary>
    const int MostTicksToRest = 10_000;

    /// <summary>
    /// Makes a board for the level, shuffles it if it offers no move, and ticks it until it rests. Seed 0 takes the level's fixed seed or, if it has none, a
    /// random one. <paramref name="difficultyModifier"/> adds that share to the number of moves.
    /// </summary>
    public BoardController(Match3Level level, IBoardView view, uint seed = 0, float difficultyModifier = 0, bool tickUntilRest = true)
    {
        Level = level;
        StartingTurnCount = CountTurns(level, difficultyModifier);
        var copiedGoals = new Dictionary<Goal, Goal>();
        foreach (var goal in level.Goals)
            if (goal != null) copiedGoals[goal] = goal.Clone();
        Goals = [.. copiedGoals.Values];
        BoardState = level.CreateBoard(view, seed != 0 ? seed : unchecked((uint)level.FixedSeed), copiedGoals);
        Seed = BoardState.Seed;

        BindLevelGoals(levelStart: true);
        StartSections();
        if (!BoardState.Moves.IsMovePossible()) BoardState.Moves.ShuffleUntilPossibleMove(recordAnalytics: false);
        if (tickUntilRest && !BoardState.TickUntilRest(runAnimations: false, MostTicksToRest))
            EngineLog.Error($"The board of {BoardState.LevelProperties.LevelName} does not come to rest (seed {Seed})");

        // Copies, on which moves are only tried, need neither the combo nor the count of moves.
        BoardState.Matches.OnMatch += match =>
        {
            AddComboCount(1);
            BoardState.InvokeOnGroupTileDamaged(match.Tiles);
        };
        BoardState.BombExploded += (_, _, _) => AddComboCount(1);
        BoardState.OnTurnCountAltered += AddTurns;
    }

    static int CountTurns(Match3Level level, float difficultyModifier) =>
        Math.Max(1, level.TurnCount + (int)Math.Round(level.TurnCount * difficultyModifier));

    void StartSections()
    {
        foreach (var section in BoardState.LevelSections) section.OnLevelStart(this);
        BoardState.ActiveSection.OnActivated(this);
    }

    void BindLevelGoals(bool levelStart)
    {
        if (levelStart)
            foreach (var goal in Goals) goal.OnLevelStart(BoardState);

        OnTick += () => Tell(static (goal, board) => goal.OnBoardTick(board), BoardState);
        BoardState.Matches.TileMatched += (tile, match) => Tell(static (goal, matched) => goal.OnTileMatched(matched.tile, matched.match), (tile, match));
        BoardState.TileDestroyed += tile => Tell(static (goal, tile) => goal.OnTileDestroyed(tile), tile);
        BoardState.TileDamaged += (tile, _) => Tell(static (goal, tile) => goal.OnTileDamaged(tile), tile);
        BoardState.CellDestroyed += cell => Tell(static (goal, cell) => goal.OnCellDestroyed(cell), cell);
        BoardState.CellDamaged += cell => Tell(static (goal, cell) => goal.OnCellDamaged(cell), cell);

        void Tell<T>(Action<Goal, T> tell, T what)
        {
            foreach (var goal in Goals)
                if (goal.Enabled) tell(goal, what);
        }
    }
}
