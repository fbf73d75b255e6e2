namespace Lumavale.Match3;

// Rockets.
public static partial class BombDamage
{
    public static void DamageHorizontalRowTiles(BoardPosition position, BoardState board, Cell? spreadableCell) =>
        throw new NotImplementedException();

    public static void DamageVerticalRowTiles(BoardPosition position, BoardState board, Cell? spreadableCell) =>
        throw new NotImplementedException();

    public static void DamageBothRowTiles(BoardPosition position, BoardState board) => throw new NotImplementedException();

    /// <summary>Three rows and three columns.</summary>
    public static void DamageTripleRowTiles(Bomb_Tile bombTile, BoardState board) => throw new NotImplementedException();
}
