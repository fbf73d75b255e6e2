namespace Lumavale.Engine;

/// <summary>Layers that are played at many heights, written for the note c4. Music and jingles name instruments.</summary>
public sealed class Instrument : Asset
{
    /// <summary>Decibels of every note before levels are applied: only these balance the instruments.</summary>
    const float Loudness = -20;

    public SoundLayer[] Layers { get; set; } = [];

    /// <summary>Decibels against the other instruments.</summary>
    public float Level { get; set; }

    /// <summary>Where it sits, from -1 (left) to 1 (right).</summary>
    public float Pan { get; set; }

    /// <summary>Decibels at which the hall answers it: with 0 it sounds far away, with -20 near.</summary>
    public float Hall { get; set; } = -12;

    /// <summary>Seconds in which a note fades out when its written length is over; 0 to let it ring.</summary>
    public float Damping { get; set; }

    /// <summary>False for an instrument that is struck and rings as it likes: its notes are the same for every written length.</summary>
    internal bool HoldsNotes => FramesOf(60, 1) != FramesOf(60, 2);

    internal int FramesOf(float semitones, float hold) => SoundBuffer.ToFrames(Length(StrikeFor(semitones, hold, NoteRow.Note.Usual)));

    /// <summary>A single note, undamped.</summary>
    internal SoundBuffer Play(float semitones, float hold, float force)
    {
        var strike = StrikeFor(semitones, hold, force);
        var buffer = new SoundBuffer(FramesOf(semitones, hold));
        foreach (var layer in Layers) layer.Render(buffer, 0, strike);
        buffer.Scale(Decibel.ToGain(Loudness - LoudnessMeter.Measure(buffer)) * ForceGain(force));
        buffer.CloseEnd();
        return buffer;
    }

    internal float Length(in Strike strike)
    {
        float end = 0;
        foreach (var layer in Layers) end = MathF.Max(end, layer.End(strike));
        return end;
    }

    static float ForceGain(float force) => Decibel.ToGain(14 * (force - NoteRow.Note.Usual));

    static Strike StrikeFor(float semitones, float hold, float force) => new(semitones - Pitch.MiddleC.Semitones, hold, force, new Random((int)semitones));
}
