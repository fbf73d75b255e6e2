namespace Lumavale.Engine;

/// <summary>
/// A melody, a bass line or a rhythm as text: "g4 - e5 | d5 c5 b4 | c5". Bars are divided by <c>|</c>, and the signs of a bar share it evenly.
/// <list type="bullet">
/// <item><c>g#4</c> is a note; without a number it lies in the octave of the note before. <c>c4+e4</c> sound together, <c>x</c> strikes a drum.</item>
/// <item><c>-</c> holds the note before, <c>.</c> is silence, <c>%</c> alone in a bar repeats the bar before.</item>
/// <item><c>1 2 3</c> ... are the notes of the current chord from below, <c>*</c> all of them, <c>0</c> its bass.</item>
/// <item><c>d5/e5</c> share the place of one sign; <c>!</c> after a note is an accent, <c>~</c> makes it soft.</item>
/// </list>
/// </summary>
public sealed class NoteRow
{
    NoteRow(List<List<Note>> bars, List<int> signs) => (Bars, Signs) = (bars, signs);

    /// <summary>The notes of each bar, in order; times are shares of a bar.</summary>
    internal IReadOnlyList<List<Note>> Bars { get; }

    /// <summary>How many signs share each bar.</summary>
    internal IReadOnlyList<int> Signs { get; }

    public static NoteRow Parse(string text)
    {
        var reader = new Reader();
        foreach (string bar in text.Trim().Trim('|').Split('|')) reader.ReadBar(bar);
        return new NoteRow(reader.Bars, reader.Signs);
    }

    internal enum HeadKind { Pitch, Drum, OfChord, WholeChord }

    /// <summary>A note's height: semitones, or which note of the chord.</summary>
    internal readonly record struct Head(HeadKind Kind, int Number);

    /// <summary>One strike, with all that sounds in it.</summary>
    internal readonly record struct Note(float Start, float Length, Head[] Heads, float Force)
    {
        /// <summary>The force of a note without a mark.</summary>
        public const float Usual = .7f;
    }

    sealed class Reader
    {
        string[] words = [];
        int octave = 4;
        int octaveAtStart = 4; // of the bar that % repeats
        bool isSounding;

        public List<List<Note>> Bars { get; } = [];
        public List<int> Signs { get; } = [];

        public void ReadBar(string bar)
        {
            string[] read = bar.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (read.Length == 0) throw new FormatException($"Bar {Bars.Count + 1} is empty");
            if (read is ["%"]) octave = octaveAtStart;
            else
            {
                words = read;
                octaveAtStart = octave;
            }
            Bars.Add([]);
            Signs.Add(words.Length);
            for (int i = 0; i < words.Length; i++)
            {
                string[] parts = words[i].Split('/');
                float length = 1f / words.Length / parts.Length;
                for (int j = 0; j < parts.Length; j++) ReadSign(parts[j], (float)i / words.Length + j * length, length);
            }
        }

        void ReadSign(string sign, float start, float length)
        {
            if (sign == "-" && isSounding)
            {
                var bar = Bars.FindLast(b => b.Count > 0)!;
                bar[^1] = bar[^1] with { Length = bar[^1].Length + length };
            }
            else if (sign is "." or "-") isSounding = false;
            else
            {
                float force = sign[^1] switch { '!' => 1, '~' => .45f, _ => Note.Usual };
                Bars[^1].Add(new Note(start, length, [.. sign.TrimEnd('!', '~').Split('+').Select(ReadHead)], force));
                isSounding = true;
            }
        }

        Head ReadHead(string word)
        {
            if (word == "*") return new Head(HeadKind.WholeChord, 0);
            if (word == "x") return new Head(HeadKind.Drum, (int)Pitch.MiddleC.Semitones);
            if (int.TryParse(word, out int number)) return new Head(HeadKind.OfChord, number);
            int nameLength = Pitch.ReadClass(word, out int pitchClass);
            bool hasOctave = nameLength < word.Length;
            if (nameLength == 0 || (hasOctave && !int.TryParse(word.AsSpan(nameLength), out octave)))
                throw new FormatException($"\"{word}\" in bar {Bars.Count} is no note");
            return new Head(HeadKind.Pitch, 12 * (octave + 1) + pitchClass);
        }
    }
}
