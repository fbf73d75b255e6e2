namespace Lumavale.Match3;

/// <summary>How a shelf rattles, or a donut rocks.</summary>
public sealed class DonutShake
{
    public float Duration { get; set; } = .5f;

    /// <summary>Cells for a shelf, degrees for a donut.</summary>
    public float Strength { get; set; } = .05f;

    public int Vibrato { get; set; } = 10;

    public float Randomness { get; set; } = 90;

    public bool FadeOut { get; set; } = true;
}
