/*
 * Tints the visible characters of a range, also as the first step of ShakeTextMeshEffect.
 */
namespace Lumavale.Localisation;

public class ColourTextMeshEffect : TextMeshEffect
{
    public Color Colour { get; set; }

    public override void ApplyEffect(TextLabel label, int start, int end)
    {
        var characters = label.Layout.Characters;
        var vertices = label.Vertices;
        // Four vertices in a row belong to each character: index 2 has 8 to 11.
        for (int i = start; i < Math.Min(end, characters.Length); i++)
            if (characters[i].IsVisible) SetColour(vertices.Slice(i * 4, 4), Colour);
    }
}
