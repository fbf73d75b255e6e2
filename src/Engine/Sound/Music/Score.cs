namespace Lumavale.Engine;

/// <summary>Music made ready to be played: every note with its time in frames and the clip that it sounds with. What can't be played is reported and left out.</summary>
sealed class Score
{
    readonly Dictionary<(Instrument, float Semitones, float Hold, float Force), Rendering> clips = [];
    readonly List<Line> lines = [];

    public Score(Music music, MusicPart[] parts)
    {
        Parts = [.. parts.Select(part => new PartReader(this, music, part, BeatsOf(part)).Read()).Where(part => part.Bars.Length > 0)];
        if (Parts.Length == 0 && parts == music.Parts) // where guests can't play, the game's own music does
        {
            Assets.Report(music, "Parts: There is nothing to play");
            Parts = [new Part(music.Key, new SoundCondition.Test([]), SoundBuffer.Rate, 1, [new Bar(true, [], [])])];
        }
    }

    public Part[] Parts { get; }

    /// <summary>Notes refer to their line by its number.</summary>
    public IReadOnlyList<Line> Lines => lines;

    /// <param name="BarFrames">The length of a bar; not a whole number, so that no rounding adds up.</param>
    public sealed record Part(string Name, SoundCondition.Test When, double BarFrames, int Beats, Bar[] Bars)
    {
        readonly Rendering[] clips = [.. Bars.SelectMany(bar => bar.Notes).Select(note => note.Clip).Distinct()];
        bool isRendered;

        public bool IsRendered => isRendered || (isRendered = Array.TrueForAll(clips, clip => clip.IsReady));

        /// <summary>Has every note rendered, in the background.</summary>
        public void Render()
        {
            foreach (var clip in clips) clip.Make(atOnce: false);
        }
    }

    /// <param name="Turn">Its number among the lines of the part, which rest in turn; -1 in a section, where it never rests.</param>
    public readonly record struct Line(SoundCondition.Test When, int Turn);

    /// <param name="StartsSection">A place at which the part can be entered.</param>
    /// <param name="Chords">The harmony, with the frames at which it changes.</param>
    public sealed record Bar(bool StartsSection, Note[] Notes, (int Start, NoteSet Notes)[] Chords);

    /// <summary>A note within its bar, in frames. It is damped after <see cref="Length"/>, unless <see cref="Damping"/> is 0.</summary>
    public readonly record struct Note(int Start, int Length, float Damping, Rendering Clip, float Gain, float Pan, float Hall, int Line);

    static int BeatsOf(MusicPart part)
    {
        int[] signs = [.. part.Sections.SelectMany(section => section.Lines).Concat(part.Lines).SelectMany(line => line.Notes.Signs)];
        return new[] { part.Beats, 3, 4 }.MaxBy(beats => signs.Count(signs => Fits(signs, beats)));
    }

    static bool Fits(int signs, int beats) => signs % beats == 0 || beats % signs == 0;

    Rendering ClipOf(Instrument instrument, float semitones, float hold, float force)
    {
        var key = (instrument, semitones, hold, force);
        if (!clips.TryGetValue(key, out var clip)) clips[key] = clip = new Rendering(instrument.FramesOf(semitones, hold), () => new SoundClip(instrument.Play(semitones, hold, force)));
        return clip;
    }

    /// <param name="beats">In a bar, as most bars are written.</param>
    sealed class PartReader(Score score, Music music, MusicPart part, int beats)
    {
        /// <summary>E2, the lowest of the bass.</summary>
        const int LowestString = 40;

        readonly double barSeconds = 60.0 * beats / part.Tempo;
        readonly HashSet<string> reported = [];

        public Part Read()
        {
            var sections = new Dictionary<string, Bar[]>();
            foreach (var section in part.Sections)
                if (!sections.TryAdd(section.Name, ReadSection(section))) Report($"Sections: There are two sections \"{section.Name}\"");
            Bar[] bars = [.. part.Form.Select(name => FindSection(name, "Form")).OfType<MusicSection>().SelectMany(section => sections[section.Name])];
            if (bars.Length == 0) Report("Form: There is nothing to play");
            if (beats != part.Beats) Report($"Beats: Most bars have {beats}");
            return new Part(part.Key, Bind(part.When, "When"), barSeconds * SoundBuffer.Rate, beats, bars);
        }

        Bar[] ReadSection(MusicSection section)
        {
            var lines = section.Lines.ToList();
            var chords = section.Chords;
            var models = new HashSet<MusicSection> { section };
            for (var other = section; other.Like != "";)
            {
                other = FindSection(other.Like, $"{section.Name}: Like");
                if (other == null) break;
                if (!models.Add(other))
                {
                    Report($"{section.Name}: Like: It is like itself");
                    break;
                }
                chords ??= other.Chords;
                AddMissing(other.Lines);
            }
            AddMissing(part.Lines);
            // Where they don't agree how long the section is, most are right.
            var harmony = chords?.Bars ?? [[]];
            int[] counts = [harmony.Length, .. lines.Select(line => line.Notes.Bars.Count)];
            int length = counts.MaxBy(length => counts.Count(count => length % count == 0));
            harmony = Fit($"{section.Name}: Chords", harmony, length, before => before,
                (chords, bar) => lines.Where(line => length % line.Notes.Bars.Count == 0).Sum(line => Accord(chords, line.Notes.Bars[bar % line.Notes.Bars.Count])));
            var bars = Array.ConvertAll(harmony, _ => new List<Note>());
            foreach (var line in lines) ReadLine(line, harmony, bars);
            return [.. bars.Select((notes, i) => new Bar(i == 0, [.. notes.OrderBy(note => note.Start)], ChordsOf(harmony[i])))];

            void AddMissing(MusicLine[] others) => lines.AddRange(others.Where(line => !lines.Exists(own => own.Instrument == line.Instrument)).ToArray());
        }

        MusicSection? FindSection(string name, string field) =>
            Spelling.Find(name, [.. part.Sections.Select(section => section.Name)], $"{field}: There is no section \"{name}\"", Report) is >= 0 and var index ? part.Sections[index] : null;

        /// <summary>A bar for each of the section; fewer are repeated. Where one is missing or too many, all after it would stand beside the others: it is where the harmony is best without it.</summary>
        /// <param name="gap">What takes the place of a missing bar, made from the one before.</param>
        T[] Fit<T>(string name, IReadOnlyList<T> row, int length, Func<T, T> gap, Func<T, int, float> accord)
        {
            int count = Enumerable.Range(1, length).Reverse().Where(count => length % count == 0).MinBy(count => Math.Abs(count - row.Count)), surplus = row.Count - count, slip = 0;
            if (surplus != 0)
            {
                Report($"{name}: {row.Count} bars don't fit {length}");
                slip = Enumerable.Range(0, Math.Min(count, row.Count) + 1).Reverse().MaxBy(slip => Enumerable.Range(0, length).Sum(bar => accord(BarAt(bar, slip), bar)));
            }
            return [.. Enumerable.Range(0, length).Select(bar => BarAt(bar, slip))];

            T BarAt(int bar, int slip)
            {
                bar %= count;
                return bar < slip ? row[bar] : bar + surplus >= slip ? row[bar + surplus] : gap(row[Math.Max(0, slip - 1)]);
            }
        }

        /// <summary>For how much of a bar its written notes belong to the chords, less that for which they don't.</summary>
        static float Accord(List<(float, ChordRow.Chord)> chords, List<NoteRow.Note> notes) => notes.Sum(note => note.Length * note.Heads.Where(head => head.Kind == NoteRow.HeadKind.Pitch)
            .Sum(head => ChordAt(chords, note.Start) is { } chord && (chord.Notes.Bits & NoteSet.Of(head.Number).Bits) != 0 ? 1 : -1));

        void ReadLine(MusicLine line, List<(float, ChordRow.Chord)>[] chords, List<Note>[] bars)
        {
            string name = $"{Array.Find(part.Sections, section => section.Lines.Contains(line))?.Name ?? "Lines"}: {line.Instrument.Key}";
            var row = Fit($"{name}: Notes", line.Notes.Bars, bars.Length, before => before.FindAll(note => note.Heads[0].Kind != NoteRow.HeadKind.Pitch), (notes, bar) => Accord(chords[bar], notes));
            for (int i = 0; i < line.Notes.Signs.Count; i++)
                if (!Fits(line.Notes.Signs[i], beats)) Report($"{name}: Notes: Bar {i + 1} has {line.Notes.Signs[i]} signs for {beats} beats");

            score.lines.Add(new Line(Bind(line.When, $"{name}: When"), Array.IndexOf(part.Lines, line)));
            bool holds = line.Instrument.HoldsNotes;
            int transpose = TransposeOf(line);
            double middle = PitchesOf(line).DefaultIfEmpty().Average();
            for (int bar = 0; bar < bars.Length; bar++)
                foreach (var note in row[bar])
                {
                    int strummed = 0;
                    foreach (float semitones in note.Heads.SelectMany(head => Heights(head, line, transpose, ChordAt(chords[bar], note.Start)?.Moved(part.Transpose))))
                    {
                        float seconds = (float)(note.Length * barSeconds);
                        var clip = score.ClipOf(line.Instrument, semitones, holds ? MathF.Round(seconds, 2) : 0, note.Force);
                        int start = Swung(note.Start) + SoundBuffer.ToFrames(strummed++ * line.Strum);
                        bars[bar].Add(new Note(start, SoundBuffer.ToFrames(seconds), line.Instrument.Damping, clip,
                            Decibel.ToGain(part.Level + line.Level + line.Instrument.Level + Stress(note.Start) + Phrasing(bar, note.Heads[0], middle)), line.Instrument.Pan, Decibel.ToGain(line.Instrument.Hall), score.lines.Count - 1));
                    }
                }
        }

        /// <summary>The bar leans on its first beat, and on each beat a little: decibels.</summary>
        float Stress(float share)
        {
            float beat = share * beats;
            return beat < .01f ? 0 : MathF.Abs(beat - MathF.Round(beat)) < .01f ? -1 : -2;
        }

        /// <summary>
        /// What is written in notes swells towards its third bar and lets go in the fourth, while the chords below stay level. A tune is louder the higher it climbs;
        /// a bass isn't, or its fifths would drown its roots. Decibels.
        /// </summary>
        static float Phrasing(int bar, NoteRow.Head head, double middle)
        {
            if (head.Kind != NoteRow.HeadKind.Pitch) return 0;
            float swell = (bar % 4) switch { 0 => -1.5f, 1 => 0, 2 => 1.5f, _ => -1 };
            return middle < LowestString + 12 ? swell : swell + (float)Math.Clamp(.5 * (head.Number - middle), -3, 3);
        }

        /// <summary>Moves what lies between the beats towards the next one.</summary>
        int Swung(float share)
        {
            float beat = share * beats, within = beat - MathF.Floor(beat);
            float late = within <= .5f ? within * 2 * (.5f + part.Swing / 2) : .5f + part.Swing / 2 + (within - .5f) * 2 * (.5f - part.Swing / 2);
            return (int)((MathF.Floor(beat) + late) / beats * barSeconds * SoundBuffer.Rate);
        }

        (int, NoteSet)[] ChordsOf(List<(float Start, ChordRow.Chord Chord)> chords) =>
            [.. chords.Select(chord => ((int)(chord.Start * barSeconds * SoundBuffer.Rate), chord.Chord.Moved(part.Transpose).Notes))];

        static ChordRow.Chord? ChordAt(List<(float Start, ChordRow.Chord Chord)> chords, float start) => chords.FindLast(chord => chord.Start <= start + .001f).Chord;

        /// <summary>Semitones by which a line is moved: one that would leave the strings of the bass goes up an octave, as a whole, or its steps would become leaps.</summary>
        int TransposeOf(MusicLine line)
        {
            bool leaves = part.Transpose < 0 && PitchesOf(line).Any(pitch => pitch + part.Transpose < LowestString);
            return leaves ? part.Transpose + 12 : part.Transpose;
        }

        static IEnumerable<int> PitchesOf(MusicLine line) =>
            line.Notes.Bars.SelectMany(bar => bar).SelectMany(note => note.Heads).Where(head => head.Kind == NoteRow.HeadKind.Pitch).Select(head => head.Number);

        IEnumerable<float> Heights(NoteRow.Head head, MusicLine line, int transpose, ChordRow.Chord? chord)
        {
            if (head.Kind == NoteRow.HeadKind.Drum) return [head.Number];
            if (head.Kind == NoteRow.HeadKind.Pitch) return [head.Number + transpose];
            if (chord != null) return head.Kind == NoteRow.HeadKind.WholeChord ? chord.Voiced(line.Above) : [chord.ToneAbove(line.Above, head.Number)];
            Report($"{line.Instrument.Key}: Notes: There are no chords to choose from");
            return [];
        }

        SoundCondition.Test Bind(SoundCondition condition, string field) => condition.Bind(music.Parameters, slip => Report($"{field}: {slip}"));

        /// <summary>Once, however many notes it concerns.</summary>
        void Report(string problem)
        {
            if (reported.Add(problem)) Assets.Report(part, problem);
        }
    }
}
