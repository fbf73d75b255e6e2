using System.Globalization;

namespace Lumavale.Engine;

/// <summary>A colour with its opacity, each part from 0 to 1, not multiplied by the opacity.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    static readonly Dictionary<string, Color> byName = new()
    {
        ["white"] = White,
        ["black"] = new Color(0, 0, 0),
        ["clear"] = Clear,
    };

    public static Color White => new(1, 1, 1);
    public static Color Clear => new(1, 1, 1, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    /// <summary>Gives a colour a name that authored files can use.</summary>
    public static void Name(string name, Color color) => byName[name] = color;

    /// <summary>Reads "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or a name, each also with an opacity ("plum 60%").</summary>
    public static Color Parse(string text)
    {
        string[] words = text.Split(' ');
        var color = words[0].StartsWith('#') ? ParseHex(words[0])
            : byName.TryGetValue(words[0], out var named) ? named
            : null;
        if (color == null) throw new FormatException($"\"{text}\" is no colour");
        return words.Length == 1 ? color.Value : color.Value.WithAlpha(NumberText.Read(words[1].TrimEnd('%')) / 100);
    }

    static Color? ParseHex(string text)
    {
        string hex = text.Length < 6 ? string.Concat(text.Skip(1).Select(c => $"{c}{c}")) : text[1..];
        if (hex.Length == 6) hex += "FF";
        return hex.Length == 8 && uint.TryParse(hex, NumberStyles.HexNumber, null, out uint n)
            ? new Color((n >> 24) / 255f, (n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f) : null;
    }
}
