namespace Lumavale.Engine;

/// <summary>The sheet on which a sound is drawn: two channels of a fixed length.</summary>
sealed class SoundBuffer(int frames)
{
    public const int Rate = 48000;

    /// <summary>Seconds that any sound can last: a slip in a number would fill the memory, and the game waits for what it needs.</summary>
    const float Longest = 30;

    readonly Memory<float> left = Paper.Take(frames), right = Paper.Take(frames);

    public Span<float> Left => left.Span;

    public Span<float> Right => right.Span;

    public int Frames => frames;

    public static int ToFrames(float seconds) => (int)MathF.Ceiling(MathF.Min(seconds, Longest) * Rate);

    /// <summary>Adds one channel at a time in seconds. <paramref name="pan"/> runs from -1, all left, to 1; what reaches over the end is cut off.</summary>
    public void Add(ReadOnlySpan<float> mono, float at, float gain, float pan)
    {
        int start = Math.Max(0, ToFrames(at)), count = Math.Min(mono.Length, frames - start);
        if (count <= 0) return;
        AddTo(Left.Slice(start, count), mono, gain * PanGain(-pan));
        AddTo(Right.Slice(start, count), mono, gain * PanGain(pan));

        static void AddTo(Span<float> channel, ReadOnlySpan<float> mono, float gain)
        {
            for (int i = 0; i < channel.Length; i++) channel[i] += mono[i] * gain;
        }
    }

    /// <summary>Equal power, and 1 in the middle.</summary>
    public static float PanGain(float side) => MathF.Sqrt(1 + Math.Clamp(side, -1, 1));

    public float Peak()
    {
        float peak = 0;
        foreach (float sample in Left) peak = MathF.Max(peak, MathF.Abs(sample));
        foreach (float sample in Right) peak = MathF.Max(peak, MathF.Abs(sample));
        return peak;
    }

    public void Scale(float gain)
    {
        foreach (ref float sample in Left) sample *= gain;
        foreach (ref float sample in Right) sample *= gain;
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
