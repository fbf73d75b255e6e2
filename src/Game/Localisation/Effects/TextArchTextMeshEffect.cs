using System.Numerics;

namespace Lumavale.Localisation;

/// <summary>Bends the text into an arch: the further a character is from the middle, the lower it is drawn.</summary>
public sealed class TextArchTextMeshEffect : TextMeshEffect
{
    /// <summary>How much lower a character is drawn that is 10 units from the middle.</summary>
    public float TextArchAmount { get; set; } = .01f;

    public Color TextColour { get; set; } = Color.Parse("#3A3F57");

    public override void ApplyEffect(TextLabel label, int start, int end)
    {
        var characters = label.Layout.Characters;
        var vertices = label.Vertices;
        end = Math.Min(end, characters.Length);
        if (start >= end) return;
        // The middle is that of the whole text up to the effect's end, wherever the effect begins.
        float left = float.MaxValue;
        float right = float.MinValue;
        foreach (var character in characters[..end])
        {
            left = Math.Min(left, character.Cell.Left);
            right = Math.Max(right, character.Cell.Right);
        }
        float middle = (left + right) / 2;
        for (int i = start; i < end; i++)
        {
            if (!characters[i].IsVisible) continue;
            var corners = vertices.Slice(i * 4, 4);
            for (int c = 0; c < 4; c++)
            {
                var corner = characters[i].Corner(c);
                corners[c].Position = corner - new Vector2(0, .01f * TextArchAmount * (corner.X - middle) * (corner.X - middle));
            }
            SetColour(corners, TextColour);
        }
    }
}
