namespace Lumavale.Engine;

/// <summary>Noise through a filter that may move: breath, a whoosh, a brush, a splash; with grains a crackle or fizz.</summary>
public sealed class Hiss : SoundLayer
{
    public FilterKind Filter { get; set; } = FilterKind.Band;

    /// <summary>Hertz at the start.</summary>
    public float From { get; set; } = 2000;

    /// <summary>Hertz at the end; 0 to stay at <see cref="From"/>.</summary>
    public float To { get; set; }

    /// <summary>0.5 is wide, 5 nearly a tone.</summary>
    public float Resonance { get; set; } = .8f;

    public float Attack { get; set; } = .002f;

    /// <summary>Seconds until it is let go; 0 for the end of its <see cref="Decay"/> or, without one, for the length of an instrument's written note.</summary>
    public float Hold { get; set; }

    /// <summary>Seconds to fall by 60 dB; 0 to keep the level.</summary>
    public float Decay { get; set; }

    public float Release { get; set; } = .03f;

    /// <summary>Crackles a second, in place of an even noise; 0 for the noise.</summary>
    public float Grains { get; set; }

    private protected override float Length(in Strike strike) => EnvelopeOf(strike).Length;

    private protected override void Draw(SoundBuffer target, float start, float gain, in Strike strike)
    {
        var envelope = EnvelopeOf(strike);
        var samples = Paper.Take(SoundBuffer.ToFrames(envelope.Length));
        float pitch = MathF.Pow(2, strike.Transpose / 12);
        float ratio = To > 0 ? To / From : 1;
        float grain = 0;
        float dulled = 0;
        var filter = new Filter();
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % 16 == 0) filter.Tune(From * pitch * MathF.Pow(ratio, (float)i / samples.Length), Resonance);
            float noise = strike.Random.NextSingle() * 2 - 1;
            if (Grains > 0)
            {
                if (strike.Random.NextSingle() < Grains / SoundBuffer.Rate) grain = 1 + 2 * strike.Random.NextSingle();
                noise *= grain;
                grain *= .985f;
            }
            dulled += .6f * (noise - dulled); // the noise is weak above 8 kHz, like that of leaves and water
            samples[i] = envelope.At((float)i / SoundBuffer.Rate) * filter.Next(dulled, Filter);
        }
        target.Add(samples, start, gain, Pan);
    }

    Envelope EnvelopeOf(in Strike strike)
    {
        float hold = Hold > 0 ? Hold
            : Decay > 0 ? Attack + Decay
            : strike.Hold;
        return new(Attack, MathF.Max(Attack, hold), Decay, Release);
    }
}
