namespace Lumavale.Engine;

/// <summary>
/// Adds up everything that plays, block by block. The sound card reads the result on a thread of its own; without a card the frames of the game do. To change
/// what plays, hold <see cref="Gate"/>.
/// </summary>
sealed class Mixer(SoundBus master, SoundBus music, SoundBus effects)
{
    /// <summary>Number of sound frames that are mixed at once; each is a left and a right sample.</summary>
    public const int Block = 128;

    /// <summary>Factor that makes the whole game as loud as other games and films. The balance between its sounds is authored.</summary>
    const float Gain = 2;

    /// <summary>
    /// The greatest sample that leaves the mixer; above it everything is turned down together. Between two samples the wave may still reach 0.89.
    /// </summary>
    const float Ceiling = .84f;

    /// <summary>Loudness of all effects together, as the mean square of about a second, above which each further one begins softer.</summary>
    const float Crowded = .001f;

    /// <summary>Change of volume in a block when the window loses or gains the focus. The game falls silent within 0.3 seconds.</summary>
    const float FadeStep = Block / (.3f * SoundBuffer.Rate);

    public readonly Lock Gate = new();

    /// <summary>All instances that play, the oldest first.</summary>
    public readonly List<SoundInstance> Playing = new(64);

    readonly float[] left = new float[Block], right = new float[Block], scratchLeft = new float[Block], scratchRight = new float[Block];
    readonly float[] musicLeft = new float[Block], musicRight = new float[Block], effectsLeft = new float[Block], effectsRight = new float[Block];
    readonly float[] finished = new float[2 * Block];
    int samplesRead = 2 * Block;
    float duck = 1, limit = 1, allowedBefore = 1, presence = 1, crowd;

    /// <summary>Volume of an effect that begins now. It is below 1 when many others play, as together they would drown all else.</summary>
    public float CrowdGain => crowd > Crowded ? MathF.Sqrt(Crowded / crowd) : 1;

    /// <summary>The notes that the music plays now; empty while it can't be heard.</summary>
    public NoteSet Chord
    {
        get
        {
            var chord = default(NoteSet);
            if (music.IsHeard)
                foreach (var instance in Playing) chord |= instance.Chord;
            return chord;
        }
    }

    /// <summary>The next frames, left and right in turn.</summary>
    public void Read(Span<float> output)
    {
        lock (Gate)
            while (!output.IsEmpty)
            {
                if (samplesRead == finished.Length) MixBlock();
                int count = Math.Min(output.Length, finished.Length - samplesRead);
                finished.AsSpan(samplesRead, count).CopyTo(output);
                output = output[count..];
                samplesRead += count;
            }
    }

    /// <summary>Lets time pass without mixing anything.</summary>
    public void Skip(int frames)
    {
        lock (Gate)
            for (int i = 0; i < Playing.Count; i++)
                if (!Advance(Playing[i], [], [], frames)) Playing.RemoveAt(i--);
    }

    /// <summary>False when the instance is over. An instance that fails is over, too: an error here would end the program.</summary>
    bool Advance(SoundInstance instance, Span<float> busLeft, Span<float> busRight, int frames)
    {
        try { return instance.Advance(busLeft, busRight, scratchLeft.AsSpan(0, busLeft.Length), scratchRight.AsSpan(0, busLeft.Length), frames); }
        catch (Exception error)
        {
            EngineLog.Exception(error, instance.ToString());
            instance.Stop(softly: false);
            return false;
        }
    }

    void MixBlock()
    {
        foreach (float[] buffer in (ReadOnlySpan<float[]>)[musicLeft, musicRight, effectsLeft, effectsRight]) buffer.AsSpan().Clear();
        float duckTarget = 1;
        for (int i = 0; i < Playing.Count; i++)
        {
            var instance = Playing[i];
            bool isMusic = instance.Event.Bus == music;
            if (!instance.IsHeld && instance.Event.Bus.IsHeard) duckTarget = MathF.Min(duckTarget, instance.DuckGain);
            if (!Advance(instance, isMusic ? musicLeft : effectsLeft, isMusic ? musicRight : effectsRight, Block)) Playing.RemoveAt(i--);
        }
        // The music steps back quickly and returns slowly.
        duck += (duckTarget - duck) * (duckTarget < duck ? .08f : .016f);

        float sum = 0;
        for (int i = 0; i < Block; i++) sum += effectsLeft[i] * effectsLeft[i] + effectsRight[i] * effectsRight[i];
        crowd += (sum / Block - crowd) * .002f;

        // The previous block leaves only now, when the next one is known: so the limiter can turn the volume down in time.
        for (int i = 0; i < Block; i++) (finished[2 * i], finished[2 * i + 1]) = (left[i], right[i]);
        foreach (float[] buffer in (ReadOnlySpan<float[]>)[left, right, scratchLeft, scratchRight]) buffer.AsSpan().Clear();
        music.MixInto(scratchLeft, scratchRight, musicLeft, musicRight, duck);
        effects.MixInto(scratchLeft, scratchRight, effectsLeft, effectsRight, 1);
        presence = Math.Clamp(presence + (App.HasFocus ? FadeStep : -FadeStep), 0, 1);
        master.MixInto(left, right, scratchLeft, scratchRight, Gain * presence);
        Limit();
        samplesRead = 0;
    }

    void Limit()
    {
        float peak = 0;
        for (int i = 0; i < Block; i++) peak = MathF.Max(peak, MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])));
        float allowed = peak > Ceiling ? Ceiling / peak : 1;
        // The volume falls within the block that leaves, so that it is low enough for that one and for the next. It rises again slowly.
        float end = MathF.Min(MathF.Min(allowedBefore, allowed), limit * 1.004f);
        for (int i = 0; i < Block; i++)
        {
            float gain = limit + (end - limit) * i / Block;
            finished[2 * i] *= gain;
            finished[2 * i + 1] *= gain;
        }
        limit = end;
        allowedBefore = allowed;
    }
}
