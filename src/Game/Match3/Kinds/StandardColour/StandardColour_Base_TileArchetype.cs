namespace Lumavale.Match3;

/// <summary>The rules of all coloured pieces: where a large match stood they leave a power-up, and the board counts them by colour.</summary>
public abstract class StandardColour_Base_TileArchetype<T> : TileArchetype<T> where T : StandardColour_Tile
{
    public TileFactory? HomingBombFactory { get; set; }

    public TileFactory? LargeBombFactory { get; set; }

    public TileFactory? VerticalRowBombFactory { get; set; }

    public TileFactory? HorizontalRowBombFactory { get; set; }

    public TileFactory? DiscoBallBombFactory { get; set; }
}
