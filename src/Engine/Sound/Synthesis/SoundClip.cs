namespace Lumavale.Engine;

/// <summary>A finished sound in memory: 16 bits a sample, and only one channel where both are the same.</summary>
sealed class SoundClip
{
    public readonly short[] Left, Right;

    /// <summary>What a sample is multiplied with.</summary>
    public readonly float Scale;

    public SoundClip(SoundBuffer buffer)
    {
        float peak = MathF.Max(buffer.Peak(), 1e-6f);
        Scale = peak / short.MaxValue;
        Left = Pack(buffer.Left, short.MaxValue / peak);
        Right = buffer.Left.AsSpan().SequenceEqual(buffer.Right) ? Left : Pack(buffer.Right, short.MaxValue / peak);
    }

    public int Frames => Left.Length;

    static short[] Pack(float[] samples, float gain)
    {
        var packed = new short[samples.Length];
        for (int i = 0; i < packed.Length; i++) packed[i] = (short)MathF.Round(samples[i] * gain);
        return packed;
    }
}
