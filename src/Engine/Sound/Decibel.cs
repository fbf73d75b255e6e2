namespace Lumavale.Engine;

/// <summary>Levels are authored in decibels and applied as factors.</summary>
static class Decibel
{
    /// <summary>The power of e by which a sound has fallen by 60 decibels; from there on it counts as silent.</summary>
    public const float SilentExponent = -6.9f;

    public static float ToGain(float decibels) => MathF.Pow(10, decibels / 20);
}
