namespace Lumavale.Engine;

/// <summary>One ingredient of a sound. Layers sound together, each from its own time on.</summary>
public abstract class SoundLayer
{
    /// <summary>Seconds after the sound's start.</summary>
    public float At { get; set; }

    /// <summary>Decibels.</summary>
    public float Level { get; set; }

    /// <summary>-1 is left, 1 is right.</summary>
    public float Pan { get; set; }

    /// <summary>The layer sounds only with these values of the sound's parameters: "Material=Wood|Stone".</summary>
    public SoundCondition When { get; set; }

    /// <summary>Seconds from the sound's start until nothing of this layer is heard any more.</summary>
    internal float End(in Strike strike) => At + Length(strike);

    internal void Render(SoundBuffer target, float start, in Strike strike) => Draw(target, start + At, Decibel.ToGain(Level), strike);

    /// <summary>The notes that have to be in harmony with the music; empty for what slides, knocks or splinters.</summary>
    internal virtual NoteSet NotesOf(in Strike strike) => default;

    private protected abstract float Length(in Strike strike);

    private protected abstract void Draw(SoundBuffer target, float start, float gain, in Strike strike);
}
