using System.Numerics;

namespace Lumavale.Engine;

/// <summary>How texts look: one style serves many labels. Lengths are shares of the font size.</summary>
public sealed class TextStyle : Asset
{
    public static TextStyle Default { get; } = new();

    /// <summary>Null for <see cref="Engine.Font.Default"/>.</summary>
    public Font? Font { get; set; }

    /// <summary>From 300 (light) to 700 (bold); the font's nearest one is taken.</summary>
    public int Weight { get; set; } = 600;

    public float Size { get; set; } = 44;

    /// <summary>One colour, or a gradient from the head of the letters to their feet.</summary>
    public Fill Color { get; set; } = Engine.Color.White;

    public Color? Outline { get; set; }

    /// <summary>Width of the line along the letters' edge; half of it lies under the letters.</summary>
    public float OutlineWidth { get; set; } = .17f;

    /// <summary>Colour of a copy of the text and its outline that is drawn below them; null for none.</summary>
    public Color? Shadow { get; set; }

    public Vector2 ShadowOffset { get; set; } = new(0, -.08f);

    /// <summary>True to make every digit as wide as the widest one, so that a running number doesn't jump.</summary>
    public bool EqualDigits { get; set; }
}
