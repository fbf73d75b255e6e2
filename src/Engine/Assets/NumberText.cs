using System.Globalization;

namespace Lumavale.Engine;

/// <summary>Reads the numbers in authored text. Decimals follow a point.</summary>
public static class NumberText
{
    public static float Read(ReadOnlySpan<char> text) => TryRead(text, out float number) ? number : throw new FormatException($"\"{text}\" is no number");

    /// <summary>Reads several numbers with spaces between them.</summary>
    public static float[] ReadAll(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => Read(number))];

    public static bool TryRead(ReadOnlySpan<char> text, out float number) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
