namespace Lumavale.Engine;

/// <summary>The samples of a sound while it is rendered: two channels of a fixed length, in memory from <see cref="Paper"/>.</summary>
readonly ref struct SoundBuffer(int frames)
{
    /// <summary>Frames a second.</summary>
    public const int Rate = 48000;

    public readonly Span<float> Left = Paper.Take(frames), Right = Paper.Take(frames);

    public int Frames => Left.Length;

    public static int ToFrames(float seconds) => (int)MathF.Ceiling(seconds * Rate);

    /// <summary>
    /// Adds a single channel that begins at a time in seconds. <paramref name="pan"/> runs from -1 (left) to 1 (right). What reaches over the end is cut off.
    /// </summary>
    public void Add(ReadOnlySpan<float> mono, float at, float gain, float pan)
    {
        int start = Math.Max(0, ToFrames(at));
        int count = Math.Min(mono.Length, Frames - start);
        if (count <= 0) return;
        AddTo(Left.Slice(start, count), mono, gain * PanGain(-pan));
        AddTo(Right.Slice(start, count), mono, gain * PanGain(pan));

        static void AddTo(Span<float> channel, ReadOnlySpan<float> mono, float gain)
        {
            for (int i = 0; i < channel.Length; i++) channel[i] += mono[i] * gain;
        }
    }

    /// <summary>
    /// The gain of one side, for a sound at a place from -1 (the other side) to 1 (this side). It is 1 in the middle, and the power is the same everywhere.
    /// </summary>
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

    /// <summary>Fades out the last milliseconds, so that the end doesn't click.</summary>
    public void CloseEnd(float seconds = .012f)
    {
        int length = Math.Min(Frames, ToFrames(seconds));
        for (int i = 1; i <= length; i++)
        {
            float gain = (i - 1f) / length;
            Left[^i] *= gain;
            Right[^i] *= gain;
        }
    }
}
