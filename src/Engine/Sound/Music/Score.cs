namespace Lumavale.Engine;

/// <summary>Music made ready to be played: every note with its time in frames and the clip that it sounds with. What can't be played is reported and left out.</summary>
sealed class Score
{
    readonly Dictionary<(Instrument, float Semitones, float Hold, float Force), Rendering> clips = [];
    readonly List<Line> lines = [];

    public Score(Music music, MusicPart[] parts) =>
        Parts = [.. parts.Select(part => new PartReader(this, music, part).Read()).Where(part => part.Bars.Length > 0)];

    public Part[] Parts { get; }

    /// <summary>Notes refer to their line by its index.</summary>
    public IReadOnlyList<Line> Lines => lines;

    /// <param name="BarFrames">The length of a bar; not a whole number, so that no rounding adds up.</param>
    public sealed record Part(string Name, SoundCondition.Test When, double BarFrames, int Beats, Bar[] Bars)
    {
        readonly Rendering[] clips = [.. Bars.SelectMany(bar => bar.Notes).Select(note => note.Clip).Distinct()];
        bool isRendered;

        public bool IsRendered
        {
            get
            {
                if (!isRendered) isRendered = Array.TrueForAll(clips, clip => clip.IsReady);
                return isRendered;
            }
        }

        /// <summary>Renders every note in the background.</summary>
        public void Render()
        {
            foreach (var clip in clips) clip.Make(atOnce: false);
        }
    }

    /// <param name="Turn">Index of the line among those of its part, which rest by turns. -1 for a line of a single section, which never rests.</param>
    public readonly record struct Line(SoundCondition.Test When, int Turn);

    /// <param name="StartsSection">True when the part can be entered at this bar.</param>
    /// <param name="Chords">The harmony, with the frames at which it changes.</param>
    public sealed record Bar(bool StartsSection, Note[] Notes, (int Start, NoteSet Notes)[] Chords);

    /// <summary>A note within its bar, in frames. It is damped after <see cref="Length"/>, unless <see cref="Damping"/> is 0.</summary>
    public readonly record struct Note(int Start, int Length, float Damping, Rendering Clip, float Gain, float Pan, float Hall, int Line);

    Rendering ClipOf(Instrument instrument, float semitones, float hold, float force)
    {
        var key = (instrument, semitones, hold, force);
        if (clips.TryGetValue(key, out var clip)) return clip;
        clip = new Rendering(instrument.FramesOf(semitones, hold), () => new SoundClip(instrument.Play(semitones, hold, force)));
        clips[key] = clip;
        return clip;
    }

    sealed class PartReader(Score score, Music music, MusicPart part)
    {
        /// <summary>The note E2. No line is moved below it, and a line that keeps near it is a bass.</summary>
        const int BassFloor = 40;

        readonly double barSeconds = 60.0 * part.Beats / part.Tempo;
        readonly HashSet<MusicLine> checkedLines = [];

        public Part Read()
        {
            var sections = new Dictionary<string, Bar[]>();
            foreach (var section in part.Sections)
                if (!sections.TryAdd(section.Name, ReadSection(section))) Report($"Sections: There are two sections \"{section.Name}\"");
            foreach (string name in part.Form.Where(name => !sections.ContainsKey(name))) Report($"Form: There is no section \"{name}\"");
            return new Part(part.Key, Bind(part.When, "When"), barSeconds * SoundBuffer.Rate, part.Beats,
                [.. part.Form.Where(sections.ContainsKey).SelectMany(name => sections[name])]);
        }

        Bar[] ReadSection(MusicSection section)
        {
            var lines = section.Lines.ToList();
            var chords = section.Chords;
            var models = new HashSet<MusicSection> { section };
            var other = section;
            while (other.Like != "")
            {
                other = Array.Find(part.Sections, s => s.Name == other.Like);
                if (other == null || !models.Add(other))
                {
                    Report($"{section.Name}: Like: There is no such section, or it is like this one");
                    break;
                }
                chords ??= other.Chords;
                AddMissing(other.Lines);
            }
            AddMissing(part.Lines);
            int count = chords?.Bars.Length ?? lines.Select(line => line.Notes.Bars.Count).DefaultIfEmpty().Max();
            var bars = Enumerable.Range(0, count).Select(_ => new List<Note>()).ToArray();
            foreach (var line in lines) ReadLine(section, line, chords, bars);
            return [.. bars.Select((notes, i) => new Bar(StartsSection: i == 0, [.. notes.OrderBy(note => note.Start)], ChordsOf(chords, i)))];

            void AddMissing(MusicLine[] others) => lines.AddRange(Array.FindAll(others, line => !lines.Exists(own => own.Instrument == line.Instrument)));
        }

        void ReadLine(MusicSection section, MusicLine line, ChordRow? chords, List<Note>[] bars)
        {
            string name = $"{section.Name}: {line.Instrument.Key}";
            int count = line.Notes.Bars.Count;
            if (bars.Length % count != 0) Report($"{name}: Notes: {count} bars don't fit {bars.Length}");
            if (checkedLines.Add(line))
                for (int i = 0; i < count; i++)
                {
                    int signs = line.Notes.Signs[i];
                    bool fitsBeats = signs % part.Beats == 0 || part.Beats % signs == 0;
                    if (!fitsBeats) Report($"{name}: Notes: Bar {i + 1} has {signs} signs for {part.Beats} beats");
                }

            score.lines.Add(new Line(Bind(line.When, $"{name}: When"), Array.IndexOf(part.Lines, line)));
            bool holds = line.Instrument.HoldsNotes;
            int transpose = TransposeOf(line);
            double middle = PitchesOf(line).DefaultIfEmpty().Average();
            for (int bar = 0; bar < bars.Length; bar++)
                foreach (var note in line.Notes.Bars[bar % count])
                {
                    int strummedNotes = 0;
                    foreach (float semitones in note.Heads.SelectMany(head => Heights(head, line, transpose, ChordAt(chords, bar, note.Start))))
                    {
                        float seconds = (float)(note.Length * barSeconds);
                        var clip = score.ClipOf(line.Instrument, semitones, holds ? MathF.Round(seconds, 2) : 0, note.Force);
                        int start = Swung(note.Start) + SoundBuffer.ToFrames(strummedNotes * line.Strum);
                        strummedNotes++;
                        float level = part.Level + line.Level + line.Instrument.Level + Stress(note.Start) + Phrasing(bar, note.Heads[0], middle);
                        bars[bar].Add(new Note(start, SoundBuffer.ToFrames(seconds), line.Instrument.Damping, clip,
                            Decibel.ToGain(level), line.Instrument.Pan, Decibel.ToGain(line.Instrument.Hall), score.lines.Count - 1));
                    }
                }
        }

        /// <summary>Decibels that a note gets by its place in the bar: the first beat is the loudest, then come the other beats.</summary>
        float Stress(float share)
        {
            float beat = share * part.Beats;
            if (beat < .01f) return 0;
            return MathF.Abs(beat - MathF.Round(beat)) < .01f ? -1 : -2;
        }

        /// <summary>
        /// Decibels that a note gets by its place in the phrase: written notes get louder up to the third of four bars and softer in the fourth, while chords
        /// stay level. The high notes of a tune are also louder; the high notes of a bass aren't, or its fifths would drown its roots.
        /// </summary>
        static float Phrasing(int bar, NoteRow.Head head, double middle)
        {
            if (head.Kind != NoteRow.HeadKind.Pitch) return 0;
            float swell = (bar % 4) switch { 0 => -1.5f, 1 => 0, 2 => 1.5f, _ => -1 };
            return middle < BassFloor + 12 ? swell : swell + (float)Math.Clamp(.5 * (head.Number - middle), -3, 3);
        }

        /// <summary>Moves notes between the beats towards the next beat.</summary>
        int Swung(float share)
        {
            float beat = share * part.Beats;
            float within = beat - MathF.Floor(beat);
            float delay = part.Swing / 2;
            float swung = within <= .5f
                ? within * 2 * (.5f + delay)
                : .5f + delay + (within - .5f) * 2 * (.5f - delay);
            return (int)((MathF.Floor(beat) + swung) / part.Beats * barSeconds * SoundBuffer.Rate);
        }

        (int, NoteSet)[] ChordsOf(ChordRow? chords, int bar) => [.. (chords?.Bars[bar] ?? []).Select(chord =>
            ((int)(chord.Start * barSeconds * SoundBuffer.Rate), chord.Chord.Moved(part.Transpose).Notes))];

        ChordRow.Chord? ChordAt(ChordRow? chords, int bar, float start) =>
            chords?.Bars[bar].FindLast(chord => chord.Start <= start + .001f).Chord.Moved(part.Transpose);

        /// <summary>
        /// Semitones by which a line is moved. A line that would come below <see cref="BassFloor"/> goes up an octave as a whole: if single notes did, steps
        /// would become leaps.
        /// </summary>
        int TransposeOf(MusicLine line)
        {
            bool isTooLow = part.Transpose < 0 && PitchesOf(line).Any(pitch => pitch + part.Transpose < BassFloor);
            return isTooLow ? part.Transpose + 12 : part.Transpose;
        }

        static IEnumerable<int> PitchesOf(MusicLine line) =>
            line.Notes.Bars.SelectMany(bar => bar).SelectMany(note => note.Heads)
                .Where(head => head.Kind == NoteRow.HeadKind.Pitch).Select(head => head.Number);

        IEnumerable<float> Heights(NoteRow.Head head, MusicLine line, int transpose, ChordRow.Chord? chord)
        {
            if (head.Kind == NoteRow.HeadKind.Drum) return [head.Number];
            if (head.Kind == NoteRow.HeadKind.Pitch) return [head.Number + transpose];
            if (chord != null) return head.Kind == NoteRow.HeadKind.WholeChord ? chord.Voiced(line.Above) : [chord.ToneAbove(line.Above, head.Number)];
            Report($"{line.Instrument.Key}: Notes: There are no chords to choose from");
            return [];
        }

        SoundCondition.Test Bind(SoundCondition condition, string field)
        {
            try { return condition.Bind(music.Parameters); }
            catch (FormatException error)
            {
                Report($"{field}: {error.Message}");
                return default(SoundCondition).Bind([]);
            }
        }

        void Report(string problem) => EngineLog.Error($"{part.Key}: {problem}");
    }
}
