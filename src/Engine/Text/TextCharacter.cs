using System.Numerics;

namespace Lumavale.Engine;

/// <summary>One character of a text without its tags, and the cell in which it stands: as wide as the character, as tall as its line.</summary>
public readonly record struct TextCharacter(char Value, bool IsVisible, int Line, Box Cell)
{
    public Vector2 BottomLeft => Cell.Min;
    public Vector2 TopLeft => new(Cell.Left, Cell.Top);
    public Vector2 TopRight => Cell.Max;
    public Vector2 BottomRight => new(Cell.Right, Cell.Bottom);

    /// <summary>The corner with this index, in the order of <see cref="TextLabel.Vertices"/>.</summary>
    public Vector2 Corner(int index) => index switch { 0 => BottomLeft, 1 => TopLeft, 2 => TopRight, _ => BottomRight };
}

/// <summary>A corner of a character as it is drawn.</summary>
public struct TextVertex
{
    public Vector2 Position;
    public Color Color;
}
