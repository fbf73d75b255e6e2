namespace Lumavale.Match3;

// The disco ball alone, and with another power-up.
public static partial class BombDamage
{
    public static Task DamageColourTiles(Bomb_Tile discoBall, Tile? other, BoardState board) => throw new NotImplementedException();

    /// <summary>Turns the pieces of the commonest colour into power-ups of a type and sets them off.</summary>
    public static Task DamageDiscoBallComboTiles(
        BombType placeType, Bomb_Tile rootBomb, Bomb_Tile swappedBomb, BombTileFactorySet bombFactories, BoardState board, ComboType comboType) =>
        throw new NotImplementedException();
}
