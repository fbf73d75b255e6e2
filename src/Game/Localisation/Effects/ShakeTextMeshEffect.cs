using System.Numerics;

namespace Lumavale.Localisation;

/// <summary>Makes each character tremble, in its place and in its size.</summary>
public sealed class ShakeTextMeshEffect : ColourTextMeshEffect
{
    public float ShakeFrequency { get; set; }

    /// <summary>The longest distance of a character from its place.</summary>
    public float ShakeAmplitude { get; set; }

    public float BaseScale { get; set; } = 1;

    public float ScaleShakeFrequency { get; set; }

    public float ScaleShakeAmplitude { get; set; }

    public override void ApplyEffect(TextLabel label, int start, int end)
    {
        base.ApplyEffect(label, start, end);
        var characters = label.Layout.Characters;
        var vertices = label.Vertices;
        double time = Time.Now * ShakeFrequency;
        double scaleTime = Time.Now * ScaleShakeFrequency;
        for (int i = start; i < Math.Min(end, characters.Length); i++)
        {
            if (!characters[i].IsVisible) continue;
            // Each character has its own rows of the noise, so that neighbours don't tremble alike.
            var offset = ShakeAmplitude * new Vector2(Tremble(time, 100 * i), Tremble(time, 100 * i + 2000));
            float scale = BaseScale + ScaleShakeAmplitude * Tremble(scaleTime, 100 * i);
            var center = characters[i].Cell.Center;
            var corners = vertices.Slice(i * 4, 4);
            for (int c = 0; c < 4; c++) corners[c].Position = center + (characters[i].Corner(c) - center) * scale + offset;
        }
    }

    /// <summary>Noise between -1 and 1.</summary>
    static float Tremble(double time, float row) => 2 * Noise.Perlin(time, row) - 1;
}
