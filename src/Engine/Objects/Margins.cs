namespace Lumavale.Engine;

/// <summary>Distances inwards from the four edges.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom)
{
    internal float Before(int axis) => axis == 0 ? Left : Top;

    internal float Along(int axis) => axis == 0 ? Left + Right : Top + Bottom;

    /// <summary>Reads one number for all, two (sides; top and bottom) or four (left, top, right, bottom).</summary>
    public static Margins Parse(string text)
    {
        float[] n = NumberText.ReadAll(text);
        return n.Length switch
        {
            1 => new Margins(n[0], n[0], n[0], n[0]),
            2 => new Margins(n[0], n[1], n[0], n[1]),
            4 => new Margins(n[0], n[1], n[2], n[3]),
            _ => throw new FormatException("1, 2 or 4 numbers are wanted"),
        };
    }
}
