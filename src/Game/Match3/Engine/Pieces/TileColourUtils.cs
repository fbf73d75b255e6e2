namespace Lumavale.Match3;

public static class TileColourUtils
{
    /// <summary>The colours that the game's settings enable, in their order there.</summary>
    public static IReadOnlyList<TileColour> AllColours => CoreMatch3Settings.Instance.EnabledTileColours;
}
