namespace Lumavale.Engine;

/// <summary>
/// What a shape is filled with: one colour, or a linear gradient. The angle is the gradient's direction in degrees: 0 runs to the right, 90 up.
/// </summary>
public readonly record struct Fill(Color Start, Color End, float Angle = -90)
{
    public static implicit operator Fill(Color color) => new(color, color);

    public static Fill operator *(Fill fill, Color tint) => fill with { Start = fill.Start * tint, End = fill.End * tint };

    /// <summary>Reads a colour, or "#FFF to plum", with an angle if it does not run downwards: "#FFF to #F00 at 0".</summary>
    public static Fill Parse(string text)
    {
        string[] colors = text.Split(" to ");
        if (colors.Length == 1) return Color.Parse(text);
        string[] end = colors[1].Split(" at ");
        return new Fill(Color.Parse(colors[0]), Color.Parse(end[0]), end.Length == 1 ? -90 : NumberText.Read(end[1]));
    }
}
