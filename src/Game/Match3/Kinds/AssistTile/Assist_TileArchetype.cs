namespace Lumavale.Match3;

/// <summary>
/// A helper that is charged by hits and by matches beside it. With the third charge it strikes three places, first those that a goal needs, and is gone.
/// </summary>
public class Assist_TileArchetype : TileArchetype<Assist_Tile>
{
    public const int RequiredFillAmount = 3;
    public const int DestroyTileCount = 3;

    /// <summary>The animation of a charge that comes in. It begins before the charge is counted.</summary>
    public const string AssistTileIncremented = "AssistTileIncremented";

    /// <summary>The animation of the bow as it is drawn.</summary>
    public const string AssistTileTrigger = "AssistTileTrigger";

    /// <summary>The animation of one shot, which flies to the target position.</summary>
    public const string AssistTileTarget = "AssistTileTarget";

    protected override bool FeelsMatches(Assist_Tile tile) => !tile.Frozen;

    protected override void OnTileMatchedAdjacent(Assist_Tile tile, Tile matchedTile, TileMatch match, BoardState board) =>
        board.Start(FillAssist(tile, board));

    protected override void OnTileDamaged(Assist_Tile tile, int amount, BoardState board)
    {
        tile.ResetHealth();
        board.Start(FillAssist(tile, board));
    }

    async Task FillAssist(Assist_Tile tile, BoardState board)
    {
        if (tile.Frozen) return;
        tile.RunAnimation(new(AssistTileIncremented, tile), null, board);
        board.Fire("AssistGoalCollected", this);
        tile.FillAmount++;
        if (tile.FillAmount != RequiredFillAmount) return;

        var targets = FindTargets(tile, board).Take(DestroyTileCount).Select(position => new HomingTarget(position, board.Tiles[position]));
        var waitingTargets = new Queue<HomingTarget>(targets);
        foreach (var target in waitingTargets) BombDamage.Reserve(target, board);
        try
        {
            await tile.RunAnimationAsync(new(AssistTileTrigger, tile), null, board);
            while (waitingTargets.TryDequeue(out var target)) board.Start(Strike(target, tile, board));
            tile.DestroyTile(board);
        }
        finally
        {
            foreach (var target in waitingTargets) BombDamage.LetGo(target, board);
        }
    }

    /// <summary>
    /// Finds positions to strike, the best first: what goals need, then other tiles, then cells. A position may come twice. Random numbers are drawn only
    /// for what the caller takes.
    /// </summary>
    static IEnumerable<BoardPosition> FindTargets(Assist_Tile tile, BoardState board)
    {
        foreach (var goal in board.LevelProperties.PrioritiseGoals ? board.Goals : board.Random.Shuffled(board.Goals))
        {
            List<GoalDestroyInfo> wanted = [];
            goal.GetGoalPositions(board, wanted);
            foreach (var position in board.Random.Shuffled(wanted.Select(info => info.Position).Where(board.IsInPlay)))
                if (!board.HomingPositionReserved(position, out _)) yield return position;
        }
        foreach (var other in board.Random.Shuffled(board.TilesInPlay))
            if (other != tile) yield return other.Position;
        foreach (var cell in board.Random.Shuffled(board.CellsInPlay))
            if (cell.BoardPosition != tile.Position) yield return cell.BoardPosition;
    }

    /// <summary>Shoots at one target. The tile there stays in place until it is hit.</summary>
    static async Task Strike(HomingTarget target, Assist_Tile tile, BoardState board)
    {
        var aimedAt = board.Tiles[target.TargetPos];
        object flight = new();
        try
        {
            aimedAt?.Hold(flight, TileHold.InPlace | TileHold.NoMatch);
            await tile.RunAnimationAsync(new(AssistTileTarget, tile, TargetPos: target.TargetPos), null, board);
            aimedAt?.Release(flight); // before the hit: the target may be another helper, and takes no charge while it is frozen
            board.Damage(target.TargetPos, 1);
        }
        finally
        {
            aimedAt?.Release(flight);
            BombDamage.LetGo(target, board);
        }
    }
}
