namespace Lumavale.Engine;

/// <summary>A layer with a note, or several: at once, or one after another.</summary>
public abstract class PitchedLayer : SoundLayer
{
    /// <summary>"c5", or "c5, e5, g5".</summary>
    public Pitch[] Notes { get; set; } = [Pitch.MiddleC];

    /// <summary>Seconds from one note to the next; 0 makes a chord.</summary>
    public float Spacing { get; set; }

    /// <summary>Decibels by which each note is louder than the one before.</summary>
    public float Growth { get; set; }

    /// <summary>False when the <see cref="Notes"/> need not be in harmony with the music.</summary>
    private protected virtual bool HasNotes => true;

    internal sealed override NoteSet NotesOf(in Strike strike)
    {
        var notes = default(NoteSet);
        if (!HasNotes) return notes;
        for (int i = 0; i < Notes.Length; i++) notes |= NoteSet.Of(Note(i, strike).Semitones);
        return notes;
    }

    private protected sealed override float Length(in Strike strike)
    {
        float end = 0;
        for (int i = 0; i < Notes.Length; i++) end = MathF.Max(end, i * Spacing + NoteLength(Note(i, strike), strike));
        return end;
    }

    private protected sealed override void Draw(SoundBuffer target, float start, float gain, in Strike strike)
    {
        for (int i = 0; i < Notes.Length; i++)
        {
            var note = Note(i, strike);
            DrawNote(target, start + i * Spacing, gain * Decibel.ToGain(i * Growth), note, strike);
        }
    }

    private protected abstract float NoteLength(Pitch note, in Strike strike);

    private protected abstract void DrawNote(SoundBuffer target, float start, float gain, Pitch note, in Strike strike);

    Pitch Note(int index, in Strike strike) => new(Notes[index].Semitones + strike.Transpose);
}
