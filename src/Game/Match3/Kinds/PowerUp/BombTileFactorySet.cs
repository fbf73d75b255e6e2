namespace Lumavale.Match3;

public record struct BombTileFactorySet(
    TileFactory? HomingBombFactory,
    TileFactory? LargeBombFactory,
    TileFactory? HorizontalRowBombFactory,
    TileFactory? VerticalRowBombFactory,
    TileFactory? DiscoBallBombFactory);
