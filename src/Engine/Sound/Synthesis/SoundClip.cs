namespace Lumavale.Engine;

/// <summary>A finished sound in memory: 16 bits a sample, and only one channel where both are the same.</summary>
sealed class SoundClip
{
    /// <summary>The share of its peak below which the end of a sound can't be heard: 54 decibels less.</summary>
    const float Unheard = .002f;

    public readonly short[] Left, Right;

    /// <summary>Frames until it is no longer within 20 decibels of its peak; what follows only rings away.</summary>
    public readonly int LoudFrames;

    /// <summary>Factor for the samples.</summary>
    public readonly float Scale;

    /// <param name="loops">True to keep the whole length. Any other clip ends where it can no longer be heard.</param>
    public SoundClip(SoundBuffer buffer, bool loops = false)
    {
        float peak = MathF.Max(buffer.Peak(), 1e-6f);
        Scale = peak / short.MaxValue;
        int frames = buffer.Frames;
        while (!loops && frames > 1 && Loudest(buffer, frames - 1) < Unheard * peak) frames--;
        LoudFrames = frames;
        while (LoudFrames > 1 && Loudest(buffer, LoudFrames - 1) < .1f * peak) LoudFrames--;
        Left = Pack(buffer.Left[..frames], short.MaxValue / peak);
        Right = buffer.Left.SequenceEqual(buffer.Right) ? Left : Pack(buffer.Right[..frames], short.MaxValue / peak);
    }

    public int Frames => Left.Length;

    static float Loudest(SoundBuffer buffer, int frame) => MathF.Max(MathF.Abs(buffer.Left[frame]), MathF.Abs(buffer.Right[frame]));

    static short[] Pack(ReadOnlySpan<float> samples, float gain)
    {
        // Pinned arrays have a heap of their own, which Sounds.MemoryInUse measures.
        short[] packed = GC.AllocateUninitializedArray<short>(samples.Length, pinned: true);
        for (int i = 0; i < packed.Length; i++) packed[i] = (short)MathF.Round(samples[i] * gain);
        return packed;
    }
}
