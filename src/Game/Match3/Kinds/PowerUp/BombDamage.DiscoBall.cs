namespace Lumavale.Match3;

// The disco ball alone, and with another power-up.
public static partial class BombDamage
{
    /// <summary>Hits all pieces of the colour that the disco ball was swapped with or, without one, of the commonest.</summary>
    public static Task DamageColourTiles(Bomb_Tile discoBall, Tile? other, BoardState board) => new DiscoBallStrike(discoBall, other, board).Run();

    /// <summary>Turns the pieces of the commonest colour into power-ups of a type and sets them off.</summary>
    public static Task DamageDiscoBallComboTiles(
        BombType placeType, Bomb_Tile rootBomb, Bomb_Tile swappedBomb, BombTileFactorySet bombFactories, BoardState board, ComboType comboType) =>
        new DiscoBallConversion(placeType, rootBomb, swappedBomb, bombFactories, board, comboType).Run();
}
