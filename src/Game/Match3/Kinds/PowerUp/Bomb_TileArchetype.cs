namespace Lumavale.Match3;

/// <summary>The rules of all power-ups: a tap, a swap or any destruction sets them off, and two that are swapped combine.</summary>
public class Bomb_TileArchetype : TileArchetype<Bomb_Tile>
{
    /// <summary>While this flag stands on a board, a swap does not set power-ups off.</summary>
    public const string DisableBombsFlag = "DisableBombs";

    /// <summary>The board counter of the disco ball effects that are running.</summary>
    public const string DiscoBallBombActiveFlag = "DiscoBallBombActiveFlag";

    public BombTileFactorySet BombTileFactories { get; set; }

    /// <summary>Sets a power-up off, once. Swapped with another that has not exploded, the two combine.</summary>
    public void Explode(Bomb_Tile tile, Tile? other, BoardState board, bool direct) => throw new NotImplementedException();
}
