namespace Lumavale.Engine;

/// <summary>
/// The music of the game: one event that never ends. It plays the first of its parts whose condition holds. When the game changes a parameter, another part
/// may begin with the next beat.
/// </summary>
public sealed class Music : SoundEvent
{
    /// <summary>Made on another core, as the main thread has enough to load until the first note.</summary>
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
            if (field.SequenceEqual(value)) return;
            field = value;
            GuestScore = value is [] ? Task.FromResult<Score?>(null) : Task.Run(() => (Score?)new Score(this, value));
        }
    } = [];

    internal Task<Score?> GuestScore { get; private set; } = Task.FromResult<Score?>(null);

    internal override SoundBus Bus => Sounds.Music;

    /// <summary>Always true, as <see cref="MusicPlayer"/> renders each part when it is first wanted: few players hear all of them on one day.</summary>
    internal override bool IsRendered => true;

    internal override void Render() { }

    internal override void Forget() => score = null;

    internal override SoundSource Open(ParameterValue[] values) => new MusicPlayer(this, values);

    protected internal override void OnLoaded()
    {
        base.OnLoaded();
        score = Task.Run(() => new Score(this, Parts));
    }

    internal Score Score
    {
        get
        {
            score ??= Task.FromResult(new Score(this, Parts));
            return score.GetAwaiter().GetResult();
        }
    }
}
