namespace Lumavale.Engine;

/// <summary>The echo of the room in which the whole game sounds. Eight delays feed each other, each round a little duller and softer.</summary>
sealed class Hall
{
    static readonly int[] lengths = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];
    static readonly int[] spreads = [113, 162, 241, 399];
    const int FramesUntilEcho = 620;

    readonly float[][] lines = [.. lengths.Select(l => new float[l])];
    readonly int[] places = new int[8];
    readonly float[] keeps = new float[8], dulled = new float[8], outs = new float[8];
    readonly Diffuser left = new(0), right = new(17);
    readonly float[] delayedInput = new float[2 * FramesUntilEcho];
    readonly float volume;
    float floorLeft, floorRight;
    int delayedPlace;

    /// <param name="decay">Seconds to fall by 60 dB.</param>
    public Hall(float decay)
    {
        volume = .8f / MathF.Sqrt(decay); // a long decay answers no louder than a short one
        for (int i = 0; i < 8; i++) keeps[i] = MathF.Pow(10, -3f * lengths[i] / (decay * SoundBuffer.Rate));
    }

    /// <summary>Adds the room's answer to both channels. It is as loud as the input, times <paramref name="gain"/>. Input and output can be the same.</summary>
    public void Add(ReadOnlySpan<float> inLeft, ReadOnlySpan<float> inRight, Span<float> outLeft, Span<float> outRight, float gain = 1)
    {
        const float dullness = .34f, floor = .024f;
        for (int i = 0; i < inLeft.Length; i++)
        {
            float l = delayedInput[delayedPlace];
            float r = delayedInput[delayedPlace + 1];
            (delayedInput[delayedPlace], delayedInput[delayedPlace + 1]) = (inLeft[i], inRight[i]);
            delayedPlace = delayedPlace + 2 == delayedInput.Length ? 0 : delayedPlace + 2;
            floorLeft += floor * (l - floorLeft);
            floorRight += floor * (r - floorRight);
            l -= floorLeft; // low tones stay out, or the room would drone
            r -= floorRight;
            l = left.Next(l);
            r = right.Next(r);

            float sum = 0;
            for (int n = 0; n < 8; n++)
            {
                float heard = lines[n][places[n]];
                dulled[n] += (1 - dullness) * (heard - dulled[n]);
                outs[n] = keeps[n] * dulled[n];
                sum += outs[n];
            }
            // A quarter of the sum, taken off each of the eight, mixes them and keeps their power.
            for (int n = 0; n < 8; n++)
            {
                lines[n][places[n]] = outs[n] - sum / 4 + (n % 2 == 0 ? l : r) * (n % 4 < 2 ? 1 : -1);
                places[n]++;
                if (places[n] == lengths[n]) places[n] = 0;
            }
            // Each side hears other delays, so that the hall sounds wide.
            outLeft[i] += gain * volume * (outs[0] - outs[2] + outs[4] + outs[7]);
            outRight[i] += gain * volume * (outs[1] - outs[3] + outs[5] + outs[6]);
        }
    }

    /// <summary>Smears a sound in time without colouring it.</summary>
    sealed class Diffuser(int offset)
    {
        readonly float[][] lines = [.. spreads.Select(s => new float[s + offset])];
        readonly int[] places = new int[spreads.Length];

        public float Next(float input)
        {
            for (int n = 0; n < lines.Length; n++)
            {
                float[] line = lines[n];
                float held = line[places[n]];
                float stored = input - .6f * held;
                line[places[n]] = stored;
                input = held + .6f * stored;
                places[n]++;
                if (places[n] == line.Length) places[n] = 0;
            }
            return input;
        }
    }
}
