namespace Lumavale.Engine;

/// <summary>
/// The music of the game: one event that never ends. Of its parts the first whose condition holds is played; when the game changes
/// a parameter, the next bar belongs to the part that is wanted then.
/// </summary>
public sealed class Music : SoundEvent
{
    Score? score;

    public required MusicPart[] Parts { get; set; }

    /// <summary>Seconds in which the hall dies.</summary>
    public float HallDecay { get; set; } = 1.8f;

    /// <summary>
    /// One more part, which goes before all others while its condition holds. It is rendered when it comes and forgotten when it goes,
    /// so there can be any number of such parts.
    /// </summary>
    [NotAuthored]
    public MusicPart? Guest
    {
        get;
        set
        {
            if (field != value) GuestScore = (field = value) == null ? null : new Score(this, [value!]);
        }
    }

    internal Score? GuestScore { get; private set; }

    internal override SoundBus Bus => Sounds.Music;

    /// <summary>Whoever plays it has each part rendered when that is first wanted: few players hear them all on one day.</summary>
    internal override bool IsRendered => true;

    internal override void Render() { }

    internal override void Forget() => score = null;

    internal override SoundSource Open(ParameterValue[] values) => new MusicPlayer(this, values);

    protected internal override void OnLoaded()
    {
        base.OnLoaded();
        score = new Score(this, Parts);
    }

    internal Score Score => score ??= new Score(this, Parts);
}
