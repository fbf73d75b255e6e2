namespace Lumavale.Localisation;

/// <summary>Moves its characters away from the middle of the label, and enlarges them by the square of the scale.</summary>
public sealed class TextSizeMeshEffect : TextMeshEffect
{
    public float TextScale { get; set; } = 1;

    public Color TextColour { get; set; } = Color.Parse("#3A3F57");

    public override void ApplyEffect(TextLabel label, int start, int end)
    {
        var characters = label.Layout.Characters;
        var vertices = label.Vertices;
        for (int i = start; i < Math.Min(end, characters.Length); i++)
        {
            if (!characters[i].IsVisible) continue;
            var center = characters[i].Cell.Center * TextScale;
            var corners = vertices.Slice(i * 4, 4);
            for (int c = 0; c < 4; c++) corners[c].Position = center + (characters[i].Corner(c) * TextScale - center) * TextScale;
            SetColour(corners, TextColour);
        }
    }
}
