namespace Lumavale.Match3;

public static class RocketDamage
{
    /// <summary>Damage that runs in a line from a position to the edge of what is in play, and holds the tiles above for a while.</summary>
    public static Task DamageLineOfTiles(
        Direction direction,
        BoardPosition position,
        BoardState board,
        float spreadSpeed,
        float freezeTime,
        bool hitStartPosition = true,
        Cell? spreadableCell = null,
        Dictionary<uint, bool>? damagedTileIds = null,
        bool destroyTileAndCell = false) => throw new NotImplementedException();
}
