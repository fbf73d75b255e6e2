namespace Lumavale.Match3;

/// <summary>Hands out a cookie for each hit while a goal still needs one.</summary>
public class CookieBasket_TileArchetype : TileArchetype<Tile>
{
    /// <summary>The board counter of the cookies on their way.</summary>
    public const string CookieFluxCounter = "CookieFlux";
}
