namespace Lumavale.Engine;

/// <summary>A few bars for an instrument: the jingle inside a sound. It has no chords to refer to.</summary>
public sealed class Tune : SoundLayer
{
    public required Instrument Instrument { get; set; }

    public required NoteRow Notes { get; set; }

    /// <summary>Seconds for each bar.</summary>
    public float Bar { get; set; } = 1;

    private protected override float Length(in Strike strike)
    {
        float end = 0;
        foreach (var (start, length, semitones, _) in Played(strike.Transpose))
            end = MathF.Max(end, start + Instrument.Length(strike with { Transpose = semitones - Pitch.MiddleC.Semitones, Hold = length }));
        return end;
    }

    private protected override void Draw(SoundBuffer target, float start, float gain, in Strike strike)
    {
        foreach (var (at, length, semitones, force) in Played(strike.Transpose))
        {
            using var paper = Paper.Borrow();
            var note = Instrument.Play(semitones, length, force);
            var samples = note.Left; // each note is heard from one point, so one of its channels will do
            if (Instrument.Damping > 0)
                for (int i = SoundBuffer.ToFrames(length); i < note.Frames; i++)
                    samples[i] *= MathF.Exp(Decibel.SilentExponent * (i - length * SoundBuffer.Rate) / (Instrument.Damping * SoundBuffer.Rate));
            target.Add(samples, start + at, gain, Pan);
        }
    }

    IEnumerable<(float Start, float Length, float Semitones, float Force)> Played(float transpose) =>
        from bar in Enumerable.Range(0, Notes.Bars.Count)
        from note in Notes.Bars[bar]
        from head in note.Heads
        where head.Kind is NoteRow.HeadKind.Pitch or NoteRow.HeadKind.Drum
        select ((bar + note.Start) * Bar, note.Length * Bar, head.Number + transpose, note.Force);
}
