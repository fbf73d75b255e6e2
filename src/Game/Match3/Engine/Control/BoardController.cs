namespace Lumavale.Match3;

/// <summary>
/// Plays a level: builds its board, applies the player's swaps and taps, counts moves, and moves on to the next section. It never writes
/// to the level, which any number of controllers may share.
/// </summary>
public sealed class BoardController
{
    /// <summary>
    /// A board on which a move is possible. Seed 0 takes the level's fixed seed or, without one, chance. The modifier adds that share to
    /// the number of moves.
    /// </summary>
    public BoardController(Match3Level level, IBoardView view, uint seed = 0, float difficultyModifier = 0, bool tickUntilRest = true) =>
        throw new NotImplementedException();

    /// <summary>Plays on a board that exists, such as a copy.</summary>
    public BoardController(Match3Level level, BoardState board, Goal[] goals) => throw new NotImplementedException();

    public Match3Level Level { get; }

    public BoardState BoardState { get; }

    public IBoardView BoardView { get; }

    /// <summary>This controller's own copies of the level's goals.</summary>
    public Goal[] Goals { get; }

    /// <summary>Ends the animations and effects that belong to the board.</summary>
    public CancellationTokenSource BoardCancelTokenSource { get; } = new();

    public event Action? OnTick { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event Action? OnSectionComplete { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public uint Seed { get; }

    public int StartingTurnCount { get; }

    public int TurnsMade { get; set; }

    /// <summary><see cref="int.MaxValue"/> in a level without a limit; may be negative.</summary>
    public int TurnsRemaining => throw new NotImplementedException();

    /// <summary>The next swap costs no move.</summary>
    public bool IgnoreTurnsNextMove { get; set; }

    /// <summary>The next swap stands without a match.</summary>
    public bool IgnoreMatchRequirement { get; set; }

    /// <summary>The longest chain of matches and explosions in this move.</summary>
    public int CurrentCombo { get; private set; }

    public Match3GameState GameState => throw new NotImplementedException();

    public bool AllGoalsComplete => throw new NotImplementedException();

    public int GoalPiecesRemaining => throw new NotImplementedException();

    public int GoalDistance => DetailedGoalDistance(null, true);

    /// <summary>The work left towards all goals; <paramref name="distances"/> collects the share of each kind.</summary>
    public int DetailedGoalDistance(Dictionary<BaseArchetype, int>? distances, bool includeMultiplier) => throw new NotImplementedException();

    /// <summary>False when the swap is not allowed, or was undone because it made no match.</summary>
    public bool SwapTiles(TileSwap swap) => throw new NotImplementedException();

    /// <summary>The caller has asked the kind's <see cref="BaseTileArchetype.CanTap"/>.</summary>
    public BoardState TapTile(Tile tile) => throw new NotImplementedException();

    /// <summary>One tick, and the step to the next section if this one is done.</summary>
    public BoardState UpdateBoard() => throw new NotImplementedException();

    /// <summary>A positive number gives moves.</summary>
    public void AddTurns(int amount) => TurnsMade -= amount;

    public void SetRemainingTurns(int remaining) => TurnsMade = StartingTurnCount - remaining;

    public bool CanDamagePosition(BoardPosition position) => throw new NotImplementedException();

    /// <summary>Hits the tile there or, without one or with <paramref name="damageBoth"/>, the cells; each hit takes a tick.</summary>
    public BoardState DamagePosition(BoardPosition position, bool damageBoth, out bool success) => throw new NotImplementedException();

    public BoardState DamageTile(Tile tile) => throw new NotImplementedException();

    public BoardState DamageCell(Cell cell) => throw new NotImplementedException();

    public void ClearCombo() => throw new NotImplementedException();

    public void AddComboCount(int amount) => throw new NotImplementedException();

    public void EnableRecording(bool recordTileIds) => throw new NotImplementedException();

    public void EndGame() => BoardCancelTokenSource.Cancel();

    /// <summary>An independent controller on a copy of the board. Its board goes on with the same random numbers, whatever the seed.</summary>
    public BoardController Clone(uint? newSeed = null) => throw new NotImplementedException();
}
