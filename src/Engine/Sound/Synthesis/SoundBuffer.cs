namespace Lumavale.Engine;

/// <summary>The sheet on which a sound is drawn: two channels of a fixed length.</summary>
sealed class SoundBuffer(int frames)
{
    public const int Rate = 48000;

    public readonly float[] Left = new float[frames], Right = new float[frames];

    public int Frames => frames;

    public static int ToFrames(float seconds) => (int)MathF.Ceiling(seconds * Rate);

    /// <summary>Adds one channel at a time in seconds. <paramref name="pan"/> runs from -1, all left, to 1; what reaches over the end is cut off.</summary>
    public void Add(ReadOnlySpan<float> mono, float at, float gain, float pan)
    {
        int start = Math.Max(0, ToFrames(at)), count = Math.Min(mono.Length, frames - start);
        var (left, right) = (gain * PanGain(-pan), gain * PanGain(pan));
        for (int i = 0; i < count; i++)
        {
            Left[start + i] += mono[i] * left;
            Right[start + i] += mono[i] * right;
        }
    }

    /// <summary>Equal power, and 1 in the middle.</summary>
    public static float PanGain(float side) => MathF.Sqrt(1 + Math.Clamp(side, -1, 1));

    public float Peak()
    {
        float peak = 0;
        for (int i = 0; i < frames; i++) peak = MathF.Max(peak, MathF.Max(MathF.Abs(Left[i]), MathF.Abs(Right[i])));
        return peak;
    }

    public void Scale(float gain)
    {
        for (int i = 0; i < frames; i++)
        {
            Left[i] *= gain;
            Right[i] *= gain;
        }
    }

    /// <summary>Lets the last milliseconds go to nothing, so that the end is no click.</summary>
    public void CloseEnd(float seconds = .012f)
    {
        int length = Math.Min(frames, ToFrames(seconds));
        for (int i = 1; i <= length; i++)
        {
            float gain = (i - 1f) / length;
            Left[^i] *= gain;
            Right[^i] *= gain;
        }
    }
}
