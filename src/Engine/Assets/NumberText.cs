using System.Globalization;

namespace Lumavale.Engine;

/// <summary>Reads the numbers in what authors write: "1,5" would be 15 otherwise, "05" lacks its point, and what isn't finite would spoil all that it is reckoned with.</summary>
public static class NumberText
{
    public static float Read(ReadOnlySpan<char> text) => TryRead(text, out float number) ? number : throw new FormatException($"\"{text}\" is no number: decimals follow a point");

    public static bool TryRead(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number) && text.TrimStart(" -") is not ['0', >= '0' and <= '9', ..];
}
