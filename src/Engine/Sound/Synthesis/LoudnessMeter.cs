namespace Lumavale.Engine;

/// <summary>Tells how loud a sound seems: the ear is deaf to the deep, keen around 3 kHz, and needs a tenth of a second to judge.</summary>
static class LoudnessMeter
{
    const int FramesAStep = SoundBuffer.Rate / 100, StepsAWindow = 10;

    /// <summary>Decibels of the loudest tenth of a second; weighted as broadcasters do, so that the numbers compare with theirs.</summary>
    public static float Measure(SoundBuffer buffer)
    {
        double[] energy = new double[buffer.Frames / FramesAStep + StepsAWindow];
        Weigh(buffer.Left, energy);
        Weigh(buffer.Right, energy);
        double loudest = 0;
        double window = 0;
        for (int i = 0; i < energy.Length; i++)
        {
            window += energy[i] - (i >= StepsAWindow ? energy[i - StepsAWindow] : 0);
            loudest = Math.Max(loudest, window);
        }
        return (float)(-.691 + 10 * Math.Log10(Math.Max(loudest / (FramesAStep * StepsAWindow), 1e-12)));
    }

    static void Weigh(ReadOnlySpan<float> samples, double[] energy)
    {
        // A shelf for the head, then a cut for the deep (the constants of the standard, for 48 kHz).
        var shelf = new Biquad(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, .73248077421585);
        var cut = new Biquad(1, -2, 1, -1.99004745483398, .99007225036621);
        for (int i = 0; i < samples.Length; i++)
        {
            double weighted = cut.Next(shelf.Next(samples[i]));
            energy[i / FramesAStep] += weighted * weighted;
        }
    }

    struct Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        double s1, s2;

        public double Next(double input)
        {
            double output = b0 * input + s1;
            s1 = b1 * input - a1 * output + s2;
            s2 = b2 * input - a2 * output;
            return output;
        }
    }
}
