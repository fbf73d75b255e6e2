using Lumavale.Engine;

namespace Lumavale;

/// <summary>A gentle wave runs through the letters of the label beside it.</summary>
public sealed class LetterWave : Component
{
    float start;

    /// <summary>As a share of the font size.</summary>
    public float Height { get; set; } = .06f;

    protected override void OnStart() => start = Time.Now;

    protected override void OnLateUpdate()
    {
        var height = Height * Math.Min(1, Time.Now - start); // it begins with a still text
        var label = Get<TextLabel>()!;
        label.ResetVertices();
        var corners = label.Vertices;
        for (int i = 0; i < corners.Length; i++)
            corners[i].Position.Y += MathF.Sin(Time.Now * 2.2f - i / 4 * .55f) * label.Size * height;
        label.ShowVertices();
    }
}
