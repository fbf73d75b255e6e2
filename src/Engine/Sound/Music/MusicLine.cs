namespace Lumavale.Engine;

/// <summary>What one instrument plays. When it has fewer bars than the section, they are repeated.</summary>
public sealed class MusicLine
{
    public required Instrument Instrument { get; set; }

    public required NoteRow Notes { get; set; }

    /// <summary>Notes of the chord (1 2 3, *, 0) lie in the octave above this one.</summary>
    public Pitch Above { get; set; } = new(52);

    /// <summary>Decibels on top of the instrument's own.</summary>
    public float Level { get; set; }

    /// <summary>Seconds from one note of a chord to the next.</summary>
    public float Strum { get; set; }

    /// <summary>The line joins and leaves at the beginning of a bar.</summary>
    public SoundCondition When { get; set; }
}
