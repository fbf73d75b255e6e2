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

    internal override SoundBus Bus => Sounds.Music;

    internal override bool IsRendered => Array.TrueForAll(Score.Clips, clip => clip.IsReady);

    internal override void Render()
    {
        foreach (var clip in Score.Clips) clip.Make(atOnce: false);
    }

    internal override void Forget() => score = null;

    internal override SoundSource Open(ParameterValue[] values) => new MusicPlayer(Score, values, HallDecay);

    protected internal override void OnLoaded()
    {
        base.OnLoaded();
        score = new Score(this);
    }

    Score Score => score ??= new Score(this);
}
