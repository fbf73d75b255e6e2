namespace Lumavale.Match3;

/// <summary>The factories of all power-ups.</summary>
public sealed class BombTileFactorySet
{
    public TileFactory? HomingBombFactory { get; set; }

    public TileFactory? LargeBombFactory { get; set; }

    public TileFactory? HorizontalRowBombFactory { get; set; }

    public TileFactory? VerticalRowBombFactory { get; set; }

    public TileFactory? DiscoBallBombFactory { get; set; }
}
