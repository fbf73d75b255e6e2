namespace Lumavale.Engine;

/// <summary>A group of sounds with one volume. All changes are smoothed, so that none of them clicks.</summary>
public sealed class SoundBus
{
    float currentVolume = 1;

    internal SoundBus(SoundBus? parent = null) => Parent = parent;

    public SoundBus? Parent { get; }

    /// <summary>0 is silence, 1 the usual volume.</summary>
    public float Volume { get; set => field = Math.Clamp(value, 0, 4); } = 1;

    /// <summary>True to pause the sounds of the bus. They go on from where they were.</summary>
    public bool IsPaused { get; set; }

    internal bool IsHeard => Volume > 0;

    /// <summary>True while this bus or one above it is paused, or the window is hidden.</summary>
    internal bool HoldsSounds => IsPaused || (Parent?.HoldsSounds ?? App.IsPaused);

    /// <summary>Adds this bus's block to the block of the bus above, with its volume times <paramref name="gain"/>.</summary>
    internal void MixInto(Span<float> left, Span<float> right, ReadOnlySpan<float> ownLeft, ReadOnlySpan<float> ownRight, float gain)
    {
        float wanted = Volume * gain;
        float step = (wanted - currentVolume) / left.Length;
        for (int i = 0; i < left.Length; i++)
        {
            currentVolume += step;
            left[i] += ownLeft[i] * currentVolume;
            right[i] += ownRight[i] * currentVolume;
        }
        currentVolume = wanted;
    }

    internal void Reset() => (Volume, IsPaused) = (1, false);
}
