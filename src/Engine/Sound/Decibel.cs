namespace Lumavale.Engine;

/// <summary>Levels are written in decibels, as musicians read them, and applied as factors.</summary>
static class Decibel
{
    public static float ToGain(float decibels) => MathF.Pow(10, decibels / 20);
}
