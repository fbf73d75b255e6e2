namespace Lumavale.Match3;

/// <summary>The combinations of two power-ups.</summary>
public static class BombCombos
{
    /// <summary>The same in either order.</summary>
    public static ComboType GetComboType(Bomb_Tile rootBomb, Bomb_Tile swappedBomb) => throw new NotImplementedException();

    /// <summary>Runs the combination of two swapped power-ups; the root stays on the board until it is over.</summary>
    public static Task ApplyBombCombo(Bomb_Tile rootBomb, Bomb_Tile swappedBomb, BombTileFactorySet bombFactories, BoardState board) =>
        throw new NotImplementedException();
}
