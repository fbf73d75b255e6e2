namespace Lumavale.Match3;

/// <summary>
/// Finds a move for a board. It lists every tap and swap and scores them, mostly by playing each on a copy of the board. It does one search at a time, and on
/// another thread needs a controller that nothing else touches. A new instance finds the same move on the same board.
/// </summary>
public sealed partial class Match3AI(BoardController boardController, bool humanised = false)
{
    readonly RandomStream random = RandomStream.FromSeed(unchecked(boardController.Seed + 1));

    /// <summary>The game whose moves are searched; it may be exchanged between searches.</summary>
    public BoardController BoardController { get; set; } = boardController;

    public AIMove? GetPossibleMove(AIMoveSearchType type) => FindPossibleMove(BoardController, type);

    /// <summary>Returns null when the board has no move.</summary>
    public AIMove? FindPossibleMove(BoardController controller, AIMoveSearchType type)
    {
        var moves = FindAllPossibleMoves(controller);
        switch (type)
        {
            case AIMoveSearchType.Random:
                return moves.Count == 0 ? null : moves[random.NextInt(moves.Count)];
            case AIMoveSearchType.BestForGoal:
                return At(DrawPlace(moves.Count), RankForGoal(controller, moves));
            case AIMoveSearchType.BestForGoal2SearchDepth:
                return At(0, Nearest(moves.OrderByDescending(move => MoveGoalDesirabilitySearchDepth2(controller, move)), controller));
            case AIMoveSearchType.MostTilesDestroyedOrMatched:
                return At(0, moves.OrderByDescending(move => MatchedOrDestroyedTiles(controller, move)).ThenBy(_ => random.NextFloat()));
            case AIMoveSearchType.HueristicSearch:
                return At(DrawPlace(moves.Count), moves.OrderByDescending(move => MoveDesirabilityHeuristic(controller, move)));
            case AIMoveSearchType.LargestMatch:
                return At(0, moves.OrderByDescending(move => MatchSize(controller, move)).ThenBy(_ => random.NextFloat()));
            case AIMoveSearchType.Heuristic2:
                return At(0, moves.OrderByDescending(move => CombinedHeuristic(controller, move)));
            case AIMoveSearchType.LargestMatchOrBomb:
                var positions = GetGoalPositions(controller);
                return At(0, moves.OrderByDescending(move => LargestMatchOrBomb(controller, move, positions)).ThenBy(_ => random.NextFloat()));
            default:
                throw new InvalidOperationException($"Invalid AI search type: {type}");
        }
    }

    /// <summary>Sorts the moves: those that bring the goals closest come first.</summary>
    public IOrderedEnumerable<AIMove> RankForGoal(BoardController controller, IEnumerable<AIMove> moves) =>
        Nearest(moves.OrderByDescending(move => MoveGoalDesirability(controller, move)), controller);

    /// <summary>All moves in board order, each piece's tap before its swaps. A swap can be listed twice, once from either side.</summary>
    public static List<AIMove> FindAllPossibleMoves(BoardController controller)
    {
        var board = controller.BoardState;
        var found = new List<AIMove>();
        foreach (var tile in board.TilesInPlay)
        {
            var kind = tile.TileArchetype;
            if (kind.CanTap(tile)) found.Add(new(AIMove.MoveType.TapTile, tile.Position));
            if (kind.SwapType == TileSwapType.Fixed) continue;

            foreach (var direction in DirectionUtils.Directions)
            {
                if (!board.Moves.CanMoveTo(tile, direction, out var swap)) continue;
                var matchColour = kind.SwapType == TileSwapType.SwapMatch ? board.Moves.TrySwap(swap) : null;
                if (kind.SwapType == TileSwapType.SwapAlways || matchColour != null)
                    found.Add(new(AIMove.MoveType.SwapTiles, swap.TileAStartPosition, swap.TileBStartPosition, matchColour));
            }
        }
        return found;
    }

    /// <summary>Plays a move and up to <paramref name="updateTicks"/> further ticks, until the board rests.</summary>
    public static void PerformAIMove(BoardController controller, AIMove? move, int updateTicks)
    {
        if (move is not { } made) return;
        if (controller.BoardState.Positioning.TryGetTileAtPosition(made.TileA, out var tile))
        {
            if (made.Type == AIMove.MoveType.TapTile) controller.TapTile(tile);
            else
            {
                var swap = CreateSwap(controller.BoardState, tile, made.TileB);
                if (swap.IsValid(controller.BoardState)) controller.SwapTiles(swap);
            }
        }
        for (int tick = 0; tick < updateTicks && !controller.BoardState.AtRest; tick++) controller.UpdateBoard();
    }

    static TileSwap CreateSwap(BoardState board, Tile tile, BoardPosition to) =>
        board.Positioning.TryGetTileAtPosition(to, out var other) ? new(tile, other) : new(tile, to);

    // Sorts equal moves further: the nearest to the goals comes first, then chance decides.
    IOrderedEnumerable<AIMove> Nearest(IOrderedEnumerable<AIMove> moves, BoardController controller)
    {
        var positions = GetGoalPositions(controller);
        return moves.ThenBy(move => MoveGoalDistanceScore(move, positions)).ThenBy(_ => random.NextFloat());
    }

    // The place of the chosen move in the sorted list. A player does not always see the best move but one of the best few; the more moves there are, the more
    // count as such.
    int DrawPlace(int moves) => humanised && moves > 0 ? random.NextInt(Math.Max(1, (int)Math.Sqrt(moves))) : 0;

    // Sorts the whole list, so that every move draws its random number, whatever the others score.
    static AIMove? At(int place, IOrderedEnumerable<AIMove> moves)
    {
        var sorted = moves.ToArray();
        return place < sorted.Length ? sorted[place] : null;
    }
}
