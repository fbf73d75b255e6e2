namespace Lumavale.Engine;

/// <summary>
/// Something that can be heard, authored below <c>content/sound</c>. The file <c>sound/board/match</c> is the event "event:/board/match"
/// and belongs to the bank "board".
/// </summary>
public abstract class SoundEvent : Asset
{
    internal const string Folder = "sound/";

    public SoundParameter[] Parameters { get; set; } = [];

    /// <summary>Seconds in which it dies when it is stopped softly.</summary>
    public float FadeOut { get; set; } = .3f;

    /// <summary>Decibels by which the music steps back while this is heard. It marks a moment of its own, which is heard in any uproar.</summary>
    public float Duck { get; set; }

    /// <summary>The music all but falls silent for it, so it need not fit to anything.</summary>
    internal bool HasStage => Duck >= 12;

    /// <summary>How far to the side it is heard when it comes from the edge of the picture: 0 always stays in the middle, 1 goes all the way.</summary>
    public float Spread { get; set; }

    public string Path => "event:/" + (Key.StartsWith(Folder) ? Key[Folder.Length..] : Name);

    internal abstract SoundBus Bus { get; }

    /// <summary>Starts to render all that it can need, in the background.</summary>
    internal abstract void Render();

    internal abstract bool IsRendered { get; }

    /// <summary>Forgets what was rendered; what plays now goes on.</summary>
    internal abstract void Forget();

    internal abstract SoundSource Open(ParameterValue[] values);

    protected internal override void OnLoaded() => Sounds.Declare(Parameters);

    protected internal override void OnReleased() => Forget();
}

/// <summary>What an instance plays.</summary>
abstract class SoundSource
{
    /// <summary>
    /// Adds the next frames to a block; without a block only time passes. False once everything is over. It runs on the thread of the sound
    /// card: no memory is taken, nothing waits.
    /// </summary>
    public abstract bool Advance(Span<float> left, Span<float> right, int frames, float rate);

    /// <summary>False while something that it needs is still being rendered.</summary>
    public abstract bool IsReady { get; }

    /// <summary>False once it only rings away: the music need not step back for that.</summary>
    public virtual bool IsLoud => true;

    /// <summary>The chord that is heard next to what begins now; none where there is no harmony.</summary>
    public virtual NoteSet Chord => default;

    /// <summary>Begins in harmony with the music.</summary>
    public virtual void Join(NoteSet chord) { }

    /// <summary>What is played just now, of a sound that has several parts.</summary>
    public virtual string? PartName => null;

    /// <summary>Has the rest of it rendered in the background, before anything else.</summary>
    public abstract void MakeReady();

    /// <summary>Once a frame, on the main thread, while nothing is mixed.</summary>
    public virtual void Step() { }
}
