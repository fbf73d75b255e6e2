namespace Lumavale.Match3;

/// <summary>The combinations of two power-ups.</summary>
public static class BombCombos
{
    /// <summary>The order of the two makes no difference.</summary>
    public static ComboType GetComboType(Bomb_Tile rootBomb, Bomb_Tile swappedBomb)
    {
        var one = rootBomb.BombType;
        var other = swappedBomb.BombType;
        return (one < other ? (one, other) : (other, one)) switch
        {
            (BombType.Homing, BombType.Homing) => ComboType.DoubleHoming,
            (BombType.Homing, BombType.Large) => ComboType.LargeHoming,
            (BombType.Homing, BombType.HorizontalRow) => ComboType.HomingHorizontal,
            (BombType.Homing, BombType.VerticalRow) => ComboType.HomingVertical,
            (BombType.Homing, BombType.DiscoBall) => ComboType.DiscoHoming,
            (BombType.Large, BombType.Large) => ComboType.DoubleLarge,
            (BombType.Large, BombType.HorizontalRow or BombType.VerticalRow) => ComboType.LargeRocket,
            (BombType.Large, BombType.DiscoBall) => ComboType.DiscoLarge,
            (BombType.HorizontalRow or BombType.VerticalRow, BombType.HorizontalRow or BombType.VerticalRow) => ComboType.DoubleRocket,
            (BombType.HorizontalRow or BombType.VerticalRow, BombType.DiscoBall) => ComboType.DiscoRocket,
            (BombType.DiscoBall, BombType.DiscoBall) => ComboType.DoubleDisco,
            _ => throw new InvalidOperationException($"Unknown bomb combo: {one} - {other}"),
        };
    }

    /// <summary>Starts the combination of two swapped power-ups, where the root stands. Its flyers and blasts can outlast the task.</summary>
    public static Task ApplyBombCombo(Bomb_Tile rootBomb, Bomb_Tile swappedBomb, BombTileFactorySet bombFactories, BoardState board) =>
        new BombCombination(rootBomb, swappedBomb, bombFactories, board).Run();
}
