namespace Lumavale.Engine;

/// <summary>The radii of a rectangle's corners.</summary>
public readonly record struct Corners(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    public static implicit operator Corners(float all) => new(all, all, all, all);

    /// <summary>Reads one number for all, or four: from the upper left clockwise.</summary>
    public static Corners Parse(string text)
    {
        float[] n = NumberText.ReadAll(text);
        return n.Length switch { 1 => n[0], 4 => new Corners(n[0], n[1], n[2], n[3]), _ => throw new FormatException("1 or 4 numbers are wanted") };
    }
}
