using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>One game of a level, played to its end.</summary>
public sealed class PlayedGame
{
    /// <summary>Number of ticks after which a board counts as never coming to rest.</summary>
    const int MostTicks = 10_000;

    /// <summary>
    /// Plays a game. The seed chooses the pieces, also when the level has a fixed seed: with that alone, all games would be the same lucky or unlucky one.
    /// </summary>
    public PlayedGame(Match3Level level, uint seed, Player player, int moreMoves = 0)
    {
        var controller = new BoardController(level, new HiddenBoardView(), seed);
        var ai = new Match3AI(controller, humanised: true);
        var moves = controller.BoardState.Moves;
        var chance = new Random((int)seed);
        var onlyColour = new List<bool>();
        controller.AddTurns(moreMoves);
        while (controller.GameState == Match3GameState.InProgress)
        {
            if (!moves.IsMovePossible() && !moves.ShuffleUntilPossibleMove(recordAnalytics: true)) break; // recordAnalytics counts the shuffles
            int distance = controller.GoalDistance;
            uint tick = controller.BoardState.TickCount;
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
        MovesLeft = controller.TurnsRemaining;
        Missing = controller.GoalPiecesRemaining;
        Shuffles = moves.ShuffleCount;
    }

    /// <summary>The board at the end of the game.</summary>
    public BoardState Board { get; }

    public bool IsWon { get; }

    /// <summary>True when no move was possible, and no shuffle could change that.</summary>
    public bool IsStuck { get; }

    public int MovesMade { get; }

    public int MovesLeft { get; }

    /// <summary>Number of pieces that were still missing for the goals.</summary>
    public int Missing { get; }

    public int Shuffles { get; }

    /// <summary>Number of moves that brought no goal closer.</summary>
    public int IdleMoves { get; }

    /// <summary>Number of moves in the last third of the game for which only pieces of one colour were missing.</summary>
    public int DullMoves { get; }

    static bool MissesOnlyOneColour(BoardController controller) =>
        controller.Goals.SelectMany(goal => goal.GetTargets()).Where(target => !target.TargetAccomplished)
            .Take(2).ToArray() is [{ Goal: CollectColourTiles_Goal }];

    // The player searches a copy without new pieces. A search on the board itself would know all pieces that are still to come.
    static BoardController SeenByPlayer(BoardController controller)
    {
        var copy = controller.Clone();
        copy.BoardState.Spawning.SpawningEnabled = false;
        return copy;
    }
}
