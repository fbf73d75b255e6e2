namespace Lumavale.Engine;

/// <summary>What is struck, and so how its overtones lie and how fast each dies.</summary>
public enum StruckBody { Marimba, Xylophone, Woodblock, Celesta, Glass, MusicBox, Bell, Triangle }

/// <summary>A bar, a glass or a bell that is struck and left to ring: a few pure tones, each dying at its own pace, and the knock of the mallet.</summary>
public sealed class Struck : PitchedLayer
{
    public StruckBody Body { get; set; }

    /// <summary>Seconds in which the note c5 falls by 60 dB; lower notes ring longer, higher ones shorter.</summary>
    public float Decay { get; set; } = .8f;

    /// <summary>0 is a mallet of wool, 1 one of steel.</summary>
    public float Hardness { get; set; } = .5f;

    /// <summary>The note has a twin this many hertz above it, so that it shimmers. The twins of higher overtones are farther away.</summary>
    public float Shimmer { get; set; }

    /// <summary>Decibels for the knock of the mallet, on top of what the body gives.</summary>
    public float Knock { get; set; }

    private protected override bool HasNotes => Body != StruckBody.Woodblock;

    private protected override float NoteLength(Pitch note, in Strike strike) => DecayOf(note) * Bodies[(int)Body].Longest + .02f;

    private protected override void DrawNote(SoundBuffer target, float start, float gain, Pitch note, in Strike strike)
    {
        var body = Bodies[(int)Body];
        var samples = Paper.Take(SoundBuffer.ToFrames(NoteLength(note, strike)));
        float hardness = Math.Clamp(Hardness + (strike.Force - NoteRow.Note.Usual) * .5f, 0, 1);
        foreach (var (ratio, level, decay) in body.Tones)
        {
            float frequency = note.Frequency * ratio;
            if (frequency > 17000) continue;
            // A soft mallet touches the bar for longer and so damps the high tones.
            float tone = Decibel.ToGain(level + (hardness - .5f) * 14 * MathF.Log2(MathF.Max(ratio, 1)));
            float seconds = DecayOf(note) * decay;
            Ring(samples, frequency, tone * (Shimmer > 0 ? .6f : 1), seconds);
            if (Shimmer > 0) Ring(samples, frequency + Shimmer * (.6f + .4f * ratio), tone * .4f, seconds * .9f);
        }
        AddKnock(samples, Decibel.ToGain(body.Knock + Knock + (hardness - .5f) * 12), 900 + 3600 * hardness, strike.Random);
        SoftenStart(samples, .0003f + .0035f * (1 - hardness) * (1 - hardness));
        target.Add(samples, start, gain, Pan);
    }

    float DecayOf(Pitch note) => Decay * MathF.Pow(2, (72 - note.Semitones) / 12 * .45f);

    /// <summary>A dying sine, made by letting a point turn and shrink.</summary>
    static void Ring(Span<float> samples, double frequency, double level, double decay)
    {
        double radius = Math.Pow(10, -3 / (decay * SoundBuffer.Rate));
        double angle = 2 * Math.PI * frequency / SoundBuffer.Rate;
        double turn = 2 * radius * Math.Cos(angle);
        double shrink = radius * radius;
        double before = 0;
        double now = level * radius * Math.Sin(angle);
        for (int i = 1; i < samples.Length; i++)
        {
            samples[i] += (float)now;
            (before, now) = (now, turn * now - shrink * before);
        }
    }

    static void AddKnock(Span<float> samples, float level, float frequency, Random random)
    {
        var filter = new Filter();
        filter.Tune(frequency, .9f);
        int length = Math.Min(samples.Length, SoundBuffer.ToFrames(.03f));
        for (int i = 0; i < length; i++)
            samples[i] += level * filter.Next(random.NextSingle() * 2 - 1, FilterKind.Band) * MathF.Exp(-i / (.0035f * SoundBuffer.Rate));
    }

    static void SoftenStart(Span<float> samples, float seconds)
    {
        int length = Math.Min(samples.Length, SoundBuffer.ToFrames(seconds));
        for (int i = 0; i < length; i++) samples[i] *= .5f - .5f * MathF.Cos(MathF.PI * i / length);
    }

    /// <summary>The knock in decibels; then the tones, each with its ratio to the note, its decibels and its share of the decay.</summary>
    sealed record Ringer(float Knock, params (float Ratio, float Level, float Decay)[] Tones)
    {
        public float Longest { get; } = Tones.Max(t => t.Decay);
    }

    /// <summary>In the order of <see cref="StruckBody"/>.</summary>
    static readonly Ringer[] Bodies =
    [
        new(-13, (1, 0, 1), (3.94f, -17, .28f), (9.4f, -31, .1f)),
        new(-11, (1, 0, 1), (3.01f, -9, .4f), (6.1f, -19, .2f), (10.2f, -27, .1f)),
        new(-6, (1, 0, 1), (1.47f, -9, .8f), (2.56f, -7, .6f), (4.1f, -14, .4f)),
        new(-24, (1, 0, 1), (2, -21, .6f), (4.01f, -15, .45f), (5.43f, -29, .25f), (10.7f, -36, .1f)),
        new(-26, (1, 0, 1), (2.002f, -12, .8f), (3.01f, -17, .6f), (5.42f, -19, .4f), (8.93f, -27, .22f)),
        new(-18, (1, 0, 1), (2.001f, -13, .55f), (3.003f, -20, .4f), (6.27f, -17, .2f), (9.6f, -28, .1f)),
        new(-22, (.5f, -9, 1.5f), (1, 0, 1), (1.26f, -11, .8f), (1.5f, -14, .7f), (2, -4, .7f),
            (2.52f, -16, .45f), (3, -11, .4f), (4.06f, -15, .28f), (5.4f, -21, .2f)),
        new(-14, (1, -5, 1), (1.92f, 0, .95f), (2.94f, -3, .9f), (4.21f, -4, .8f), (5.63f, -8, .6f)),
    ];
}
