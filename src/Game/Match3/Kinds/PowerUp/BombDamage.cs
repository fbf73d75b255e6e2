namespace Lumavale.Match3;

/// <summary>
/// The damage that power-ups do. A pattern that answers a task can be waited for; every other is started and runs on by itself. On a board
/// that does not animate each is over when the call returns.
/// </summary>
public static partial class BombDamage
{
    /// <summary>The explosion of one power-up.</summary>
    public static Task DamageAffectedTiles(Bomb_Tile bombTile, Tile? other, BoardState board) => throw new NotImplementedException();

    /// <summary>Rings of a square; what stops blasts shields what lies behind it.</summary>
    public static void DamageSquareRadiusTiles(BoardPosition centre, int radius, BoardState board, float spreadSpeed, Cell? spreadableCell) =>
        throw new NotImplementedException();

    /// <summary>Rings of a circle that nothing stops.</summary>
    public static void DamageRadiusTiles(BoardPosition centre, int radius, BoardState board, Cell? spreadableCell, float spreadDelay) =>
        throw new NotImplementedException();

    /// <summary>The wave of two disco balls over the whole board.</summary>
    public static void DoDoubleBombDamage(BoardPosition centre, BoardState board) => throw new NotImplementedException();

    public static bool TileHasIvy(BoardState board, Tile tile) => throw new NotImplementedException();

    /// <summary>A blast goes on past the tile.</summary>
    public static bool PropogateDamage(Tile? tile) => tile?.TileArchetype.PreventBombDamagePropogation != true;

    /// <summary>Copies a cell that spreads to a position in play. False where it may not lie.</summary>
    public static bool SpawnSpreadable(Cell spreadableCell, BoardPosition position, BoardState board) => throw new NotImplementedException();
}
