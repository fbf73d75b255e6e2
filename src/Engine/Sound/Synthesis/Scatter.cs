namespace Lumavale.Engine;

/// <summary>Plays its layers many times, each time a little later, with another pitch and at another place: splinters, sparks, coins, drops.</summary>
public sealed class Scatter : SoundLayer
{
    public SoundLayer[] Layers { get; set; } = [];

    public int Count { get; set; } = 8;

    /// <summary>Seconds over which the strikes are spread; they are closest at the start.</summary>
    public float Over { get; set; } = .3f;

    /// <summary>Semitones above what the layers say; each strike takes one of these numbers.</summary>
    public float[] Steps { get; set; } = [0];

    /// <summary>Decibels by which the last strike is softer than the first.</summary>
    public float Fall { get; set; } = 12;

    /// <summary>How far to the sides the strikes are heard, from 0 to 1.</summary>
    public float Width { get; set; } = .6f;

    private protected override float Length(in Strike strike)
    {
        float longest = 0;
        foreach (float step in Steps)
            foreach (var layer in Layers) longest = MathF.Max(longest, layer.End(strike with { Transpose = strike.Transpose + step }));
        return Over + longest;
    }

    private protected override void Draw(SoundBuffer target, float start, float gain, in Strike strike)
    {
        float last = -1;
        for (int i = 0; i < Count; i++)
        {
            float share = (i + .8f * strike.Random.NextSingle()) / Count;
            float step;
            do step = Steps[strike.Random.Next(Steps.Length)];
            while (step == last && Steps.Length > 1);
            last = step;
            var splinter = strike with { Transpose = strike.Transpose + step };
            using var paper = Paper.Borrow();
            var sheet = new SoundBuffer(SoundBuffer.ToFrames(Layers.Max(layer => layer.End(splinter))));
            foreach (var layer in Layers) layer.Render(sheet, 0, splinter);
            float pan = (strike.Random.NextSingle() * 2 - 1) * Width;
            float level = gain * Decibel.ToGain(-Fall * share - 3 * strike.Random.NextSingle());
            // Each strike is heard from one point, so one of its channels will do.
            target.Add(sheet.Left, start + Over * share * MathF.Sqrt(share), level, Math.Clamp(Pan + pan, -1, 1));
        }
    }
}
