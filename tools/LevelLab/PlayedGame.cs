using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>One game of a level, played to its end.</summary>
public sealed class PlayedGame
{
    /// <summary>A move whose consequences take longer than this will never end.</summary>
    const int MostTicks = 10_000;

    /// <summary>Deals other pieces with each seed, also where the level has a fixed one: its pieces alone would be one lucky or unlucky game, counted often.</summary>
    public PlayedGame(Match3Level level, uint seed, Player player, int moreMoves = 0)
    {
        var controller = new BoardController(level, new HiddenBoardView(), seed);
        var (ai, moves) = (new Match3AI(controller, humanised: true), controller.BoardState.Moves);
        var chance = new Random((int)seed);
        var onlyColour = new List<bool>();
        controller.AddTurns(moreMoves);
        while (controller.GameState == Match3GameState.InProgress)
        {
            if (!moves.IsMovePossible() && !moves.ShuffleUntilPossibleMove(true)) break;
            var (distance, tick) = (controller.GoalDistance, controller.BoardState.TickCount);
            onlyColour.Add(MissesOnlyOneColour(controller));
            ai.BoardController = SeenByPlayer(controller);
            Match3AI.PerformAIMove(controller, player(ai, chance), MostTicks);
            if (!controller.BoardState.AtRest) throw new InvalidOperationException($"{level.Name} does not come to rest (seed {seed})");
            if (controller.BoardState.TickCount == tick) throw new InvalidOperationException($"{level.Name} refuses a move that it offers (seed {seed})");
            MovesMade++;
            if (controller.GoalDistance >= distance) IdleMoves++;
        }
        IsWon = controller.GameState == Match3GameState.GameWon;
        IsStuck = controller.GameState == Match3GameState.InProgress;
        Board = controller.BoardState;
        DullMoves = onlyColour.TakeLast(MovesMade / 3).Count(isDull => isDull);
        (MovesLeft, Missing, Shuffles) = (controller.TurnsRemaining, controller.GoalPiecesRemaining, moves.ShuffleCount);
    }

    /// <summary>As it was left.</summary>
    public BoardState Board { get; }

    public bool IsWon { get; }

    /// <summary>No move was left, and no shuffle could make one.</summary>
    public bool IsStuck { get; }

    public int MovesMade { get; }

    public int MovesLeft { get; }

    /// <summary>What a lost game still lacked.</summary>
    public int Missing { get; }

    public int Shuffles { get; }

    /// <summary>Moves that brought no goal closer.</summary>
    public int IdleMoves { get; }

    /// <summary>Moves in the last third of the game when nothing but one colour was missing.</summary>
    public int DullMoves { get; }

    static bool MissesOnlyOneColour(BoardController controller) =>
        controller.Goals.SelectMany(goal => goal.GetTargets()).Where(target => !target.TargetAccomplished).Take(2).ToArray() is [{ Goal: CollectColourTiles_Goal }];

    // A search on the board itself would know all pieces that are still to come.
    static BoardController SeenByPlayer(BoardController controller)
    {
        var copy = controller.Clone();
        copy.BoardState.Spawning.SpawningEnabled = false;
        return copy;
    }
}
