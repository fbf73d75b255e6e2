namespace Lumavale.Engine;

/// <summary>The overtones of a held tone.</summary>
public enum ToneWave { Sine, Triangle, Saw, Hollow, Flute, Reed }

/// <summary>A tone that is held: a pad, a flute, strings. With a slide it is a drop, a slip or a swoosh.</summary>
public sealed class Tone : PitchedLayer
{
    const int TableSize = 2048;

    public ToneWave Wave { get; set; }

    /// <summary>Overtones above this multiple of the note are soft. They are softer still while the tone is quiet.</summary>
    public float Brightness { get; set; } = 8;

    public float Attack { get; set; } = .01f;

    /// <summary>Seconds until the tone is let go; in an instrument, 0 for the length of the written note.</summary>
    public float Hold { get; set; }

    /// <summary>Seconds to fall by 60 dB; 0 to keep the level.</summary>
    public float Decay { get; set; }

    public float Release { get; set; } = .08f;

    /// <summary>Semitones by which the tone ends higher than it starts.</summary>
    public float Slide { get; set; }

    /// <summary>Seconds for the slide; 0 takes the whole tone.</summary>
    public float SlideTime { get; set; }

    /// <summary>Depth in cents. It begins softly.</summary>
    public float Vibrato { get; set; }

    public float VibratoRate { get; set; } = 5.2f;

    /// <summary>Number of players, a few cents apart and spread from left to right.</summary>
    public int Players { get; set; } = 1;

    /// <summary>Cents by which the outermost players are off the note.</summary>
    public float Detune { get; set; } = 9;

    /// <summary>How far to the sides the players sit, from 0 to 1.</summary>
    public float Spread { get; set; } = .7f;

    private protected override bool HasNotes => Slide == 0;

    private protected override float NoteLength(Pitch note, in Strike strike) => EnvelopeOf(strike).Length;

    private protected override void DrawNote(SoundBuffer target, float start, float gain, Pitch note, in Strike strike)
    {
        var envelope = EnvelopeOf(strike);
        var samples = Paper.Take(SoundBuffer.ToFrames(envelope.Length));
        float highest = note.Frequency * MathF.Pow(2, MathF.Max(0, Slide) / 12);
        float brightness = Brightness * (.6f + .6f * strike.Force);
        float[] bright = MakeTable(highest, brightness);
        float[] dull = MakeTable(highest, 1 + brightness * .25f);
        float slideTime = SlideTime > 0 ? SlideTime : envelope.Length;
        float swell = Hold > 0 ? 0 : .35f * Math.Clamp((strike.Hold - .3f) / .5f, 0, 1); // how much a long note of an instrument grows and sinks

        for (int player = 0; player < Players; player++)
        {
            float side = Players > 1 ? 2f * player / (Players - 1) - 1 : 0;
            float drift = strike.Random.NextSingle() * 6.3f; // any angle of a full turn
            double phase = Players > 1 ? strike.Random.NextDouble() : 0;
            double step = 0;
            for (int i = 0; i < samples.Length; i++)
            {
                float time = (float)i / SoundBuffer.Rate;
                if (i % 16 == 0)
                {
                    float slid = MathF.Min(1, time / slideTime);
                    float cents = side * Detune + (Players > 1 ? 3 * MathF.Sin(drift + time * (2.1f + .3f * player)) : 0)
                        + Vibrato * MathF.Min(1, time * 2.5f) * MathF.Sin(2 * MathF.PI * VibratoRate * time + drift);
                    step = note.Frequency * Math.Pow(2, (Slide * slid * (2 - slid) + cents / 100) / 12) / SoundBuffer.Rate;
                }
                float level = envelope.At(time);
                if (swell > 0)
                {
                    float fromPeak = MathF.Min(1, (time / strike.Hold - .45f) / .55f);
                    level *= 1 - swell * fromPeak * fromPeak;
                }
                samples[i] = level * (level * Read(bright, phase) + (1 - level) * Read(dull, phase));
                phase += step;
                phase -= (int)phase;
            }
            target.Add(samples, start, gain / MathF.Sqrt(Players), Math.Clamp(Pan + side * Spread, -1, 1));
        }
    }

    Envelope EnvelopeOf(in Strike strike) => new(Attack, MathF.Max(Attack, Hold > 0 ? Hold : strike.Hold), Decay, Release);

    static float Read(float[] table, double phase)
    {
        double place = phase * TableSize;
        int index = (int)place;
        return table[index] + (float)(place - index) * (table[index + 1] - table[index]);
    }

    /// <summary>One turn of the wave, with no overtone that the highest frequency could fold back.</summary>
    float[] MakeTable(float highest, float brightness)
    {
        float[] table = new float[TableSize + 1];
        int count = Math.Max(1, Math.Min(64, (int)(18000 / highest)));
        float power = 0;
        for (int n = 1; n <= count; n++)
        {
            float level = Overtone(n) / MathF.Sqrt(1 + MathF.Pow(n / brightness, 4));
            if (level == 0) continue;
            power += level * level;
            for (int i = 0; i < TableSize; i++) table[i] += level * MathF.Sin(2 * MathF.PI * n * i / TableSize);
        }
        for (int i = 0; i < TableSize; i++) table[i] *= .7f / MathF.Sqrt(power);
        table[TableSize] = table[0];
        return table;
    }

    float Overtone(int n) => Wave switch
    {
        ToneWave.Sine => n == 1 ? 1 : 0,
        ToneWave.Triangle when n % 2 == 0 => 0,
        ToneWave.Triangle => (n % 4 == 1 ? 1f : -1f) / (n * n),
        ToneWave.Saw => 1f / n,
        ToneWave.Hollow => n % 2 == 0 ? .08f / n : 1f / n,
        ToneWave.Flute => n switch { 1 => 1, 2 => .32f, 3 => .16f, 4 => .05f, 5 => .03f, _ => 0 },
        _ => (n % 2 == 0 ? .8f : 1) / MathF.Pow(n, .8f) * (1 + MathF.Exp(-(n - 5) * (n - 5) / 6f)),
    };
}
