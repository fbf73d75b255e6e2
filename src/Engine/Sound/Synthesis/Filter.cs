namespace Lumavale.Engine;

/// <summary>What a filter lets through.</summary>
public enum FilterKind { Low, Band, High }

/// <summary>A filter of second order whose frequency may move while it works: a state variable filter, with the usual letters.</summary>
struct Filter
{
    float g, k, a1, a2, a3, s1, s2;

    /// <param name="resonance">0.5 is soft, 0.7 neutral, 5 rings.</param>
    public void Tune(float frequency, float resonance)
    {
        g = MathF.Tan(MathF.PI * Math.Clamp(frequency, 10, SoundBuffer.Rate * .45f) / SoundBuffer.Rate);
        k = 1 / resonance;
        a1 = 1 / (1 + g * (g + k));
        a2 = g * a1;
        a3 = g * a2;
    }

    public float Next(float input, FilterKind kind)
    {
        float v3 = input - s2;
        float band = a1 * s1 + a2 * v3;
        float low = s2 + a2 * s1 + a3 * v3;
        s1 = 2 * band - s1;
        s2 = 2 * low - s2;
        return kind switch { FilterKind.Low => low, FilterKind.Band => k * band, _ => input - k * band - low };
    }
}
