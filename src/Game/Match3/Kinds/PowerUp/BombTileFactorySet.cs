namespace Lumavale.Match3;

/// <summary>The factories of all power-ups.</summary>
public sealed class BombTileFactorySet
{
    public TileFactory? HomingBombFactory { get; set; }

    public TileFactory? LargeBombFactory { get; set; }

    public TileFactory? HorizontalRowBombFactory { get; set; }

    public TileFactory? VerticalRowBombFactory { get; set; }

    public TileFactory? DiscoBallBombFactory { get; set; }

    /// <summary>What no author has set makes the power-up that the field is called after.</summary>
    public void FillUp()
    {
        HomingBombFactory ??= Bomb_Factory.Of(BombType.Homing);
        LargeBombFactory ??= Bomb_Factory.Of(BombType.Large);
        HorizontalRowBombFactory ??= Bomb_Factory.Of(BombType.HorizontalRow);
        VerticalRowBombFactory ??= Bomb_Factory.Of(BombType.VerticalRow);
        DiscoBallBombFactory ??= Bomb_Factory.Of(BombType.DiscoBall);
    }
}
