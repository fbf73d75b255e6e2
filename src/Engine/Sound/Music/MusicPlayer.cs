namespace Lumavale.Engine;

/// <summary>Plays a score. At the beginning of each bar it looks which part and which lines are wanted now; a part that comes back goes on with its next section.</summary>
sealed class MusicPlayer : SoundSource
{
    const int MostVoices = 96;

    /// <summary>Seconds in which the last notes of a part that is left die away.</summary>
    const float Leaving = .9f;

    readonly Score score;
    readonly ParameterValue[] values;
    readonly Hall hall;
    readonly Voice[] voices = new Voice[MostVoices];
    readonly bool[] linesPlaying;
    readonly int[] nextEntry;
    readonly Predicate<Score.Part> wanted; // kept, because the sound card's thread may take no memory
    readonly float[] hallLeft = new float[Mixer.Block], hallRight = new float[Mixer.Block];
    int voiceCount, part, bar, nextNote;
    double place; // frames since the beginning of the bar
    uint accident = 1;
    bool isReady;

    public MusicPlayer(Score score, ParameterValue[] values, float hallDecay)
    {
        (this.score, this.values, hall) = (score, values, new Hall(hallDecay));
        linesPlaying = new bool[score.Lines.Count];
        nextEntry = new int[score.Parts.Length];
        wanted = candidate => candidate.When.Holds(values);
        part = Math.Max(0, Wanted());
        BeginBar(0);
    }

    public override string PartName => score.Parts[part].Name;

    public override bool IsReady => isReady || (isReady = Array.TrueForAll(score.Clips, clip => clip.IsReady));

    public override void MakeReady()
    {
        foreach (var clip in score.Clips) clip.Make(atOnce: false);
    }

    public override bool Advance(Span<float> left, Span<float> right, int frames, float rate)
    {
        for (int done = 0; done < frames;)
        {
            var now = score.Parts[part];
            int count = Math.Min(frames - done, (int)Math.Ceiling(now.BarFrames - place));
            var notes = now.Bars[bar].Notes;
            for (; nextNote < notes.Length && notes[nextNote].Start < place + count; nextNote++)
                if (!left.IsEmpty) Strike(notes[nextNote], done + (int)(notes[nextNote].Start - place));
            place += count;
            done += count;
            if (place >= now.BarFrames) EndBar(place - now.BarFrames);
        }
        if (!left.IsEmpty) Sound(left, right);
        return true;
    }

    // ---- Bars ----

    int Wanted() => Array.FindIndex(score.Parts, wanted);

    void EndBar(double surplus)
    {
        place = surplus;
        var bars = score.Parts[part].Bars;
        int other = Wanted(), next = (bar + 1) % bars.Length;
        if (other < 0 || other == part)
        {
            BeginBar(next);
            return;
        }
        while (!bars[next].StartsSection) next = (next + 1) % bars.Length;
        nextEntry[part] = next;
        for (int i = 0; i < voiceCount; i++) voices[i].Damp(Leaving);
        part = other;
        BeginBar(nextEntry[other]);
    }

    void BeginBar(int which)
    {
        (bar, nextNote) = (which, 0);
        for (int i = 0; i < linesPlaying.Length; i++) linesPlaying[i] = score.Lines[i].Holds(values);
    }

    // ---- Notes ----

    void Strike(in Score.Note note, int delay)
    {
        if (!linesPlaying[note.Line] || voiceCount == MostVoices) return;
        // No player is a clock: a few milliseconds late, a little louder or softer.
        float gain = note.Gain * (.92f + .16f * Accident());
        voices[voiceCount++] = new Voice
        {
            Clip = note.Clip.Clip,
            Place = -delay - (int)(.007f * SoundBuffer.Rate * Accident()),
            DampedFrom = note.Damping > 0 ? note.Length : int.MaxValue,
            Fall = note.Damping > 0 ? Voice.FallIn(note.Damping) : 1,
            Left = gain * SoundBuffer.PanGain(-note.Pan),
            Right = gain * SoundBuffer.PanGain(note.Pan),
            Hall = note.Hall,
            Level = 1,
        };
    }

    void Sound(Span<float> left, Span<float> right)
    {
        Span<float> sendLeft = hallLeft.AsSpan(0, left.Length), sendRight = hallRight.AsSpan(0, right.Length);
        sendLeft.Clear();
        sendRight.Clear();
        int kept = 0;
        for (int i = 0; i < voiceCount; i++)
            if (voices[i].Add(left, right, sendLeft, sendRight)) voices[kept++] = voices[i];
        voiceCount = kept;
        hall.Add(sendLeft, sendRight, left, right);
    }

    float Accident()
    {
        accident = accident * 1664525 + 1013904223;
        return (accident >> 8) / (float)(1 << 24);
    }

    struct Voice
    {
        public SoundClip Clip;
        public int Place, DampedFrom;
        public float Left, Right, Hall, Level, Fall;

        public static float FallIn(float seconds) => MathF.Exp(-6.9f / (seconds * SoundBuffer.Rate));

        public void Damp(float seconds)
        {
            if (DampedFrom > Place) (DampedFrom, Fall) = (Place, FallIn(seconds));
        }

        /// <summary>False when nothing more is to come.</summary>
        public bool Add(Span<float> left, Span<float> right, Span<float> sendLeft, Span<float> sendRight)
        {
            for (int i = Math.Max(0, -Place); i < left.Length; i++)
            {
                int index = Place + i;
                if (index >= Clip.Frames) return false;
                if (index >= DampedFrom) Level *= Fall;
                float l = Clip.Left[index] * Clip.Scale * Left * Level, r = Clip.Right[index] * Clip.Scale * Right * Level;
                left[i] += l;
                right[i] += r;
                sendLeft[i] += l * Hall;
                sendRight[i] += r * Hall;
            }
            Place += left.Length;
            return Level > .0005f;
        }
    }
}
