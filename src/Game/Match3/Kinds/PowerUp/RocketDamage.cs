namespace Lumavale.Match3;

public static class RocketDamage
{
    /// <summary>Bus message that is sent for each line that starts.</summary>
    public const string RocketRunning = "RocketRunning";

    /// <summary>
    /// Damage that runs in a line from a position to the edge of what is in play. Nothing stops it, and holes cost it as much time as cells. The task ends
    /// when all hits are on their way; they land by themselves.
    /// </summary>
    /// <param name="spreadSpeed">Seconds from cell to cell.</param>
    /// <param name="freezeTime">Seconds for which nothing falls into the line.</param>
    /// <param name="damagedTileIds">
    /// Ids of the tiles hit so far, with true for those that take only one hit. Lines that share this dictionary hit such a tile once between them.
    /// </param>
    /// <param name="destroyTileAndCell">True when everything in the line takes all hits that it has left, even if it is invincible.</param>
    public static Task DamageLineOfTiles(
        Direction direction,
        BoardPosition position,
        BoardState board,
        float spreadSpeed,
        float freezeTime,
        bool hitStartPosition = true,
        Dictionary<uint, bool>? damagedTileIds = null,
        bool destroyTileAndCell = false)
    {
        board.Fire(RocketRunning, board);
        return new RocketLine(direction, position, board, damagedTileIds ?? [], destroyTileAndCell).Run(spreadSpeed, freezeTime, hitStartPosition);
    }
}
