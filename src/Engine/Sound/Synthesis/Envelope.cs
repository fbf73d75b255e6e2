namespace Lumavale.Engine;

/// <summary>The volume of a held sound over time. After its attack it stays at 1 (or falls by 60 dB in <see cref="Decay"/> seconds) until it is let go.</summary>
/// <param name="Hold">Seconds from the start until it is let go.</param>
readonly record struct Envelope(float Attack, float Hold, float Decay, float Release)
{
    public float Length => Decay > 0 ? MathF.Min(Hold + Release, Attack + Decay) : Hold + Release;

    public float At(float time)
    {
        float level = time < Attack ? .5f - .5f * MathF.Cos(MathF.PI * time / Attack) : 1;
        if (Decay > 0 && time > Attack) level *= MathF.Exp(Decibel.SilentExponent * (time - Attack) / Decay);
        if (time > Hold)
        {
            float left = 1 - (time - Hold) / Release;
            level *= left <= 0 ? 0 : left * left;
        }
        return level;
    }
}
