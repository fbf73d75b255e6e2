namespace Lumavale.Match3;

/// <summary>
/// The board counters that tell how many pieces of each colour were matched or destroyed; blockers that collect a colour read them.
/// </summary>
public static class ColourCounters
{
    static readonly Dictionary<TileColour, string> destroyedStrings =
        Enum.GetValues<TileColour>().ToDictionary(colour => colour, colour => $"{colour}Destroyed");

    public static string Destroyed(TileColour colour) => destroyedStrings[colour];
}
