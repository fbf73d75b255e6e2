namespace Lumavale.Engine;

/// <summary>
/// The music of the game: one event that never ends. Of its parts the first whose condition holds is played; when the game changes
/// a parameter, the next beat belongs to the part that is wanted then.
/// </summary>
public sealed class Music : SoundEvent
{
    /// <summary>Another core writes it: the main thread has more to load until the first note.</summary>
    Task<Score>? score;

    public required MusicPart[] Parts { get; set; }

    /// <summary>
    /// More parts, which go before all others while their conditions hold. Each is rendered when it is first wanted, and all are forgotten
    /// when others come, so there can be any number of them.
    /// </summary>
    [NotAuthored]
    public MusicPart[] Guests
    {
        get;
        set
        {
            if (!field.SequenceEqual(value)) GuestScore = (field = value) is [] ? Task.FromResult<Score?>(null) : Task.Run(() => (Score?)new Score(this, value));
        }
    } = [];

    internal Task<Score?> GuestScore { get; private set; } = Task.FromResult<Score?>(null);

    internal override SoundBus Bus => Sounds.Music;

    /// <summary>Whoever plays it has each part rendered when that is first wanted: few players hear them all on one day.</summary>
    internal override bool IsRendered => true;

    internal override void Render() { }

    internal override void Forget() => score = null;

    internal override SoundSource Open(ParameterValue[] values) => new MusicPlayer(this, values);

    protected internal override void OnLoaded()
    {
        base.OnLoaded();
        score = Task.Run(() => new Score(this, Parts));
    }

    internal Score Score => (score ??= Task.FromResult(new Score(this, Parts))).GetAwaiter().GetResult();
}
