namespace Lumavale.Engine;

/// <summary>Levels are authored in decibels and applied as factors.</summary>
static class Decibel
{
    public static float ToGain(float decibels) => MathF.Pow(10, decibels / 20);
}
