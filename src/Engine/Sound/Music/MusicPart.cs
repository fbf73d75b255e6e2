namespace Lumavale.Engine;

/// <summary>One piece of the music, played round and round while its condition holds.</summary>
public sealed class MusicPart : Asset
{
    public SoundCondition When { get; set; }

    /// <summary>Beats in a minute.</summary>
    public float Tempo { get; set; } = 100;

    /// <summary>Beats in a bar.</summary>
    public int Beats { get; set; } = 4;

    /// <summary>How late the second half of a beat comes: 0 is even, 0.33 dances.</summary>
    public float Swing { get; set; }

    /// <summary>
    /// Semitones by which all of it sounds higher than it is written. A bass line that would become too low for its strings plays an octave higher.
    /// </summary>
    public int Transpose { get; set; }

    /// <summary>Decibels against the other parts.</summary>
    public float Level { get; set; }

    /// <summary>The names of the sections in the order in which they are played.</summary>
    public required string[] Form { get; set; }

    public required MusicSection[] Sections { get; set; }

    /// <summary>Lines for every section that has none of its own for the same instrument. Once the form has been heard, they rest in turn.</summary>
    public MusicLine[] Lines { get; set; } = [];
}
