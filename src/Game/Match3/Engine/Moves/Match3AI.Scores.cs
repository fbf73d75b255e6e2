namespace Lumavale.Match3;

// What a move is worth. Some scores play the move on a copy of the board, for a few ticks.
public sealed partial class Match3AI
{
    const int SimulatedTicks = 10;

    /// <summary>How much closer the move leads to the goals.</summary>
    public static float MoveGoalDesirability(BoardController controller, AIMove move)
    {
        var copy = controller.Clone();
        PerformAIMove(copy, move, SimulatedTicks);
        return Progress(controller, copy);
    }

    /// <summary>How much closer the move and the best one after it lead to the goals.</summary>
    public static int MoveGoalDesirabilitySearchDepth2(BoardController controller, AIMove move)
    {
        var copy = controller.Clone();
        PerformAIMove(copy, move, SimulatedTicks);
        int distance = copy.GoalDistance;
        int best = 0;
        foreach (var next in FindAllPossibleMoves(copy))
        {
            var second = copy.Clone();
            PerformAIMove(second, next, SimulatedTicks);
            best = Math.Max(best, distance - second.GoalDistance);
        }
        return best + controller.GoalDistance - distance;
    }

    /// <summary>Number of tiles that the move clears. A piece that is matched and then destroyed counts twice.</summary>
    public static int MatchedOrDestroyedTiles(BoardController controller, AIMove move)
    {
        var copy = controller.Clone();
        var count = CountCleared(copy);
        PerformAIMove(copy, move, SimulatedTicks);
        return count();
    }

    /// <summary>Prefers moves that clear much and do not bring the goals closer, so that a game lasts long.</summary>
    public static float MoveDesirabilityHeuristic(BoardController controller, AIMove move)
    {
        var copy = controller.Clone();
        var cleared = CountCleared(copy);
        PerformAIMove(copy, move, SimulatedTicks);
        var left = CountBonusTiles(copy);
        float bonus = 0;
        foreach (var (name, (count, weight)) in CountBonusTiles(controller))
            bonus += weight * Math.Max(0, count - left.GetValueOrDefault(name).Count);
        return bonus + cleared() + 5 * (copy.GoalDistance - controller.GoalDistance);
    }

    /// <summary>Number of tiles in the largest match right after the swap; 0 for a tap.</summary>
    public static int MatchSize(BoardController controller, AIMove move)
    {
        var board = controller.BoardState;
        if (move.Type == AIMove.MoveType.TapTile || !board.Positioning.TryGetTileAtPosition(move.TileA, out var tile)) return 0;
        var swap = CreateSwap(board, tile, move.TileB);
        if (!board.Moves.SwapTiles(swap, logOnFailure: false)) return 0;

        int size = 0;
        var (min, max) = board.PlayArea;
        foreach (var match in board.Matches.MatchAnalyzer.FindMatches(board.Tiles, exitOnFirstFound: false, min, max, swap: null, out _, storeResults: true))
            size = Math.Max(size, match.Tiles.Length);
        board.Moves.UndoSwap(tile, move.TileA, swap.TileB);
        return size;
    }

    /// <summary>The mean distance in cells from the move to everything that the goals want; NaN when they want nothing.</summary>
    public static float MoveGoalDistanceScore(BoardController controller, AIMove move) =>
        MoveGoalDistanceScore(move, GetGoalPositions(controller));

    /// <summary>The distance in cells from the move to the nearest thing that the goals want.</summary>
    public static float MoveMinimumGoalDistanceScore(BoardController controller, AIMove move) =>
        MoveMinimumGoalDistanceScore(move, GetGoalPositions(controller));

    /// <summary>The number and the weight of the bonus pieces on the board, by their names.</summary>
    public static Dictionary<string, (int Count, float Weight)> CountBonusTiles(BoardController controller)
    {
        var bonuses = new Dictionary<string, (int Count, float Weight)>();
        foreach (var tile in controller.BoardState.TilesInPlay)
        {
            if (tile.GetAIMoveHeuristic() is (true, { } name, var weight))
                bonuses[name] = (bonuses.GetValueOrDefault(name).Count + 1, weight);
        }
        return bonuses;
    }

    // A weighted sum of the other scores. Moves far from the goals score higher.
    static float CombinedHeuristic(BoardController controller, AIMove move)
    {
        var copy = controller.Clone();
        var cleared = CountCleared(copy);
        int powerUpWeight = 0;
        copy.BoardState.MatchPowerupCreated += (_, tile) => powerUpWeight += (int)MathF.Round(tile.GetAIMoveHeuristic().Weight);
        PerformAIMove(copy, move, SimulatedTicks);
        return 0.1f * (cleared() + MatchSize(controller, move)) + 5 * Progress(controller, copy) + 5 * MoveGoalDistanceScore(controller, move) + powerUpWeight;
    }

    // The size of the match, with extra points for power-ups, most of all swapped ones, and for moves close to a goal.
    static int LargestMatchOrBomb(BoardController controller, AIMove move, BoardPosition[] goalPositions)
    {
        var board = controller.BoardState;
        int score = MatchSize(controller, move);
        float distance = MoveMinimumGoalDistanceScore(move, goalPositions);
        if (board.Positioning.TryGetTileAtPosition(move.TileA, out var tile) && tile.TileArchetype.HasTag(TileTag.Bomb))
        {
            bool isSwap = move.Type == AIMove.MoveType.SwapTiles && board.Positioning.TryGetTileAtPosition(move.TileB, out _);
            score += (isSwap ? 15 : 5) + (distance <= 4 ? 10 : 0);
        }
        return score + (distance <= 2 ? 5 : 0);
    }

    static float Progress(BoardController before, BoardController after) =>
        before.GoalDistance - after.GoalDistance + 0.5f * (after.BoardState.BeneficialMoves - before.BoardState.BeneficialMoves);

    static Func<int> CountCleared(BoardController controller)
    {
        int count = 0;
        controller.BoardState.Matches.TileMatched += (_, _) => count++;
        controller.BoardState.TileDestroyed += _ => count++;
        return () => count;
    }

    // The positions in play that the goals want, each once, in board order.
    static BoardPosition[] GetGoalPositions(BoardController controller)
    {
        var board = controller.BoardState;
        var wanted = new List<GoalDestroyInfo>();
        foreach (var goal in controller.Goals) goal.GetGoalPositions(board, wanted);
        return
        [
            .. wanted.Select(info => info.Position).Where(position => board.IsInPlay(position)).Distinct()
                .OrderBy(position => position.X * board.Tiles.Height + position.Y),
        ];
    }

    static float MoveGoalDistanceScore(AIMove move, BoardPosition[] goalPositions)
    {
        float sum = 0;
        foreach (var position in goalPositions) sum += Distance(move, position);
        return sum / goalPositions.Length;
    }

    static float MoveMinimumGoalDistanceScore(AIMove move, BoardPosition[] goalPositions)
    {
        float least = float.MaxValue;
        foreach (var position in goalPositions) least = Math.Min(least, Distance(move, position));
        return least;
    }

    // A swap is measured from its middle.
    static float Distance(AIMove move, BoardPosition position)
    {
        var other = move.Type == AIMove.MoveType.SwapTiles ? move.TileB : move.TileA;
        float x = (move.TileA.X + other.X) * 0.5f - position.X;
        float y = (move.TileA.Y + other.Y) * 0.5f - position.Y;
        return MathF.Sqrt(x * x + y * y);
    }
}
