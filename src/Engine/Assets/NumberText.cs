using System.Globalization;

namespace Lumavale.Engine;

/// <summary>Reads the numbers in what authors write: "1,5" would be 15 otherwise, "05" lacks its point, and what isn't finite would spoil all that it is reckoned with.</summary>
public static class NumberText
{
    public static float Read(ReadOnlySpan<char> text)
    {
        if (TryRead(text, out float number)) return number;
        string problem = $"\"{text}\" is no number: decimals follow a point", wrong = text.Trim().ToString(), meant = wrong.Replace(',', '.');
        // "1,000" may be a thousand.
        throw TryRead(meant, out _) && text.LastIndexOf(',') != text.Length - 4 ? new UnknownNameException(problem, wrong, []) { Meant = meant } : new FormatException(problem);
    }

    /// <summary>Several with spaces between them.</summary>
    public static float[] ReadAll(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => Read(number))];

    public static bool TryRead(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number) && text.TrimStart(" -") is not ['0', >= '0' and <= '9', ..];
}
