namespace Lumavale.Match3;

public static class RocketDamage
{
    /// <summary>Bus message of each line that starts.</summary>
    public const string RocketRunning = "RocketRunning";

    /// <summary>
    /// Damage that runs in a line from a position to the edge of what is in play. Nothing stops it, and holes cost it as much time as cells.
    /// The task ends when all hits are on their way; they land by themselves.
    /// </summary>
    /// <param name="spreadSpeed">Seconds from cell to cell.</param>
    /// <param name="freezeTime">Seconds for which nothing falls into the line.</param>
    /// <param name="damagedTileIds">
    /// The pieces hit so far and whether one hit is all they take; lines that share it hit such a piece once between them.
    /// </param>
    /// <param name="destroyTileAndCell">Whatever stands in the line is used up, also what is invincible.</param>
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
