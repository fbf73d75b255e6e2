namespace Lumavale.Engine;

/// <summary>A string that is plucked: a shape runs round and round along it and is worn down by each turn.</summary>
public sealed class Plucked : PitchedLayer
{
    /// <summary>Seconds in which the note c4 falls by 60 dB; lower notes ring longer, higher ones shorter.</summary>
    public float Decay { get; set; } = 2.5f;

    /// <summary>0 is the soft side of a thumb, 1 a nail.</summary>
    public float Hardness { get; set; } = .4f;

    /// <summary>How soon the overtones die: 0 is steel, 1 is gut.</summary>
    public float Damping { get; set; } = .5f;

    /// <summary>Where along the string the finger is: 0.5 is round, 0.1 is thin and sharp.</summary>
    public float Place { get; set; } = .28f;

    /// <summary>How much of a wooden box sings along.</summary>
    public float Wood { get; set; } = .5f;

    private protected override float NoteLength(Pitch note, in Strike strike) => DecayOf(note);

    private protected override void DrawNote(SoundBuffer target, float start, float gain, Pitch note, in Strike strike)
    {
        var samples = Paper.Take(SoundBuffer.ToFrames(NoteLength(note, strike)));
        float period = SoundBuffer.Rate / note.Frequency;
        float wear = .12f + .33f * Math.Clamp(Damping, 0, 1);
        float keep = MathF.Pow(10, -3 / (note.Frequency * DecayOf(note)));

        // The wear itself delays the shape a little. The rest of the period is made of whole samples and a fraction of at least 0.1: with less, the filter for
        // the fraction would itself ring.
        int delay = (int)(period - wear - .1f);
        float fraction = period - wear - delay;
        float allPass = (1 - fraction) / (1 + fraction);
        float[] line = MakePluck(delay, Math.Clamp(Hardness + (strike.Force - NoteRow.Note.Usual) * .6f, 0, 1), strike.Random);

        float last = line[^1], lastIn = last, lastOut = last; // as if it had turned before, or the first turn would end with a tick
        int at = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float value = line[at];
            samples[i] = value;
            float worn = keep * ((1 - wear) * value + wear * last);
            last = value;
            lastOut = allPass * (worn - lastOut) + lastIn;
            lastIn = worn;
            line[at] = lastOut;
            at++;
            if (at == delay) at = 0;
        }
        AddWood(samples);
        int rise = SoundBuffer.ToFrames(.0012f);
        for (int i = 0; i < rise && i < samples.Length; i++) samples[i] *= (float)i / rise;
        target.Add(samples, start, gain, Pan);
    }

    float DecayOf(Pitch note) => Decay * MathF.Pow(2, (60 - note.Semitones) / 12 * .6f);

    /// <summary>
    /// The string's shape at the moment when the finger leaves it: rough for a nail, smooth for a thumb, without the overtones that have a node at that
    /// place.
    /// </summary>
    float[] MakePluck(int length, float hardness, Random random)
    {
        float[] shape = new float[length];
        float smooth = .04f + .9f * hardness * hardness;
        float first = 0;
        float second = 0;
        for (int pass = 0; pass < 2; pass++) // twice around, so that the ends meet
            for (int i = 0; i < length; i++)
            {
                if (pass == 0) shape[i] = random.NextSingle() * 2 - 1 + 1.4f * (i < length / 2 ? 1 : -1);
                first += smooth * (shape[i] - first);
                second += smooth * (first - second);
                if (pass == 1) shape[i] = second;
            }
        int node = Math.Clamp((int)(length * Place), 1, length - 1);
        float[] plucked = new float[length];
        for (int i = 0; i < length; i++) plucked[i] = shape[i] - shape[(i + length - node) % length];

        float mean = plucked.Average();
        float power = MathF.Sqrt(plucked.Sum(s => (s - mean) * (s - mean)) / length) + 1e-6f;
        for (int i = 0; i < length; i++) plucked[i] = (plucked[i] - mean) * .35f / power;
        return plucked;
    }

    /// <summary>The air in the box and its top answer low notes.</summary>
    void AddWood(Span<float> samples)
    {
        if (Wood <= 0) return;
        Filter air = new();
        Filter top = new();
        Filter floor = new();
        air.Tune(104, 4);
        top.Tune(212, 3.5f);
        floor.Tune(45, .7f);
        for (int i = 0; i < samples.Length; i++)
        {
            float dry = samples[i];
            samples[i] = floor.Next(dry + Wood * (.7f * air.Next(dry, FilterKind.Band) + .6f * top.Next(dry, FilterKind.Band)), FilterKind.High);
        }
    }
}
