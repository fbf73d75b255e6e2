namespace Lumavale.Engine;

/// <summary>Repeats that grow softer and duller, from one side to the other.</summary>
public sealed class Echo
{
    /// <summary>Seconds between two repeats.</summary>
    public float Time { get; set; } = .18f;

    public int Repeats { get; set; } = 3;

    /// <summary>Decibels of the first repeat, and of each further one against the one before.</summary>
    public float Level { get; set; } = -9;

    internal float Length => Time * Repeats;

    internal void Apply(SoundBuffer buffer)
    {
        var mono = Paper.Take(buffer.Frames);
        for (int i = 0; i < mono.Length; i++) mono[i] = (buffer.Left[i] + buffer.Right[i]) / 2;
        for (int repeat = 1; repeat <= Repeats; repeat++)
        {
            float dulled = 0;
            for (int i = 0; i < mono.Length; i++)
            {
                dulled += .55f * (mono[i] - dulled);
                mono[i] = dulled;
            }
            buffer.Add(mono, Time * repeat, Decibel.ToGain(Level * repeat), repeat % 2 == 0 ? -.5f : .5f);
        }
    }
}
