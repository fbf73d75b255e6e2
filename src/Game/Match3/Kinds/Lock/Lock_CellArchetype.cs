namespace Lumavale.Match3;

/// <summary>A padlock over a tile, which still matches: each match with the tile opens the lock a little instead of clearing the tile.</summary>
public class Lock_CellArchetype : Holding_CellArchetype
{
    /// <summary>Animation of a lock that was hit and still holds.</summary>
    public const string LockDamagedAnim = "LockDamagedAnim";

    /// <summary>How much each point of a lock's health adds to the distance to the goals, when its tile is no coloured piece.</summary>
    public float DifficultyOverObstacle { get; set; } = 2.75f;

    public float DifficultyOverColour { get; set; } = 1.5f;

    /// <summary>Uses the two weights above instead of the kind's difficulty multiplier.</summary>
    public override int GetGoalDistanceGlobal(BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier)
    {
        float sum = 0;
        foreach (var cell in board.AllCells)
        {
            if (cell.CellArchetype != this) continue;
            bool isOverColour = board.Tiles[cell.BoardPosition] is null or { TileArchetype: StandardColour_TileArchetype };
            sum += cell.Health * (isOverColour ? DifficultyOverColour : DifficultyOverObstacle);
        }
        int distance = (int)MathF.Round(sum);
        return AddDistance(distance, distances);
    }

    protected override TileHold Hold => TileHold.Invincible | TileHold.Frozen | TileHold.NoGoal;

    /// <summary>All locks count together, see <see cref="GetGoalDistanceGlobal"/>.</summary>
    protected override int GetCellGoalDistance(Lock_Cell cell, BoardState board) => 0;

    protected override void OnCellSpawned(Lock_Cell cell, Tile? tile, BoardState board)
    {
        if (tile != null) LockTile(cell, tile);
        else cell.DestroyCell(board);
    }

    protected override void OnCellMatched(Lock_Cell cell, Tile tile, TileMatch match, BoardState board) => cell.Damage(1, board);

    protected override void OnCellDamaged(Lock_Cell cell, Tile? tile, BoardState board)
    {
        if (cell.Health > 0) cell.RunAnimation(new(LockDamagedAnim, cell), null, board);
    }
}
