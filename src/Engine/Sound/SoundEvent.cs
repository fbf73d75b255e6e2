namespace Lumavale.Engine;

/// <summary>
/// Something that can be heard, authored below <c>content/sound</c>. The file <c>sound/board/match</c> is the event "event:/board/match"
/// and belongs to the bank "board".
/// </summary>
public abstract class SoundEvent : Asset
{
    internal const string Folder = "sound/";

    public SoundParameter[] Parameters { get; set; } = [];

    /// <summary>Seconds in which it fades out when it is stopped softly.</summary>
    public float FadeOut { get; set; } = .3f;

    /// <summary>Decibels by which the music gets softer while this is heard. Such a sound keeps its full volume, however many others play.</summary>
    public float Duck { get; set; }

    /// <summary>True when the music all but falls silent for it, so that it need not be in harmony.</summary>
    internal bool HasStage => Duck >= 12;

    /// <summary>How far to the side it is heard when it comes from the edge of the picture: 0 always stays in the middle, 1 goes all the way.</summary>
    public float Spread { get; set; }

    public string Path => "event:/" + (Key.StartsWith(Folder) ? Key[Folder.Length..] : Name);

    internal abstract SoundBus Bus { get; }

    /// <summary>Starts to render all that it may play, in the background.</summary>
    internal abstract void Render();

    internal abstract bool IsRendered { get; }

    /// <summary>Forgets what was rendered; what plays now goes on.</summary>
    internal abstract void Forget();

    internal abstract SoundSource Open(ParameterValue[] values);

    protected internal override void OnLoaded() => Sounds.Declare(Parameters);

    protected internal override void OnReleased() => Forget();
}

/// <summary>Makes the sound of an instance.</summary>
abstract class SoundSource
{
    /// <summary>
    /// Adds the next frames to a block; without a block only time passes. False once everything is over. It runs on the thread of the sound card, so it must
    /// neither allocate memory nor wait.
    /// </summary>
    public abstract bool Advance(Span<float> left, Span<float> right, int frames, float rate);

    /// <summary>False while something that it needs is still being rendered.</summary>
    public abstract bool IsReady { get; }

    /// <summary>False once it only rings away; the music then gets its volume back.</summary>
    public virtual bool IsLoud => true;

    /// <summary>The music's chord at the moment when a sound that begins now is fully heard; empty for an effect.</summary>
    public virtual NoteSet Chord => default;

    /// <summary>Moves the sound up or down, so that it is in harmony with the music's chord.</summary>
    public virtual void Join(NoteSet chord) { }

    /// <summary>Name of the part that is played now; null for a sound without parts.</summary>
    public virtual string? PartName => null;

    /// <summary>Renders all that is missing, in the background and before anything else.</summary>
    public abstract void MakeReady();

    /// <summary>Called once a frame, on the main thread, while nothing is mixed.</summary>
    public virtual void Step() { }
}
