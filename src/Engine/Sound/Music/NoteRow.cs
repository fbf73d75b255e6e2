namespace Lumavale.Engine;

/// <summary>
/// A melody, a bass line or a rhythm as text: "g4 - e5 | d5 c5 b4 | c5". Bars are divided by <c>|</c>, and the signs of a bar share it evenly.
/// <list type="bullet">
/// <item><c>g#4</c> is a note; without a number it lies in the octave of the note before. <c>c4+e4</c> sound together, <c>x</c> strikes a drum.</item>
/// <item><c>-</c> holds the note before, <c>.</c> is silence, <c>%</c> alone in a bar repeats the bar before.</item>
/// <item><c>1 2 3</c> ... are the notes of the current chord from below, <c>*</c> all of them, <c>0</c> its bass.</item>
/// <item><c>d5/e5</c> share the place of one sign; <c>!</c> after a note is an accent, <c>~</c> makes it soft.</item>
/// </list>
/// Of what can't be read the place stays: within a bar the note before goes on there, at its start is silence.
/// </summary>
public sealed class NoteRow : IPartlyRead
{
    NoteRow(Reader reader) => (Bars, Signs, Slips) = (reader.Bars, reader.Signs, reader.Slips);

    public static NoteRow Silence { get; } = Parse(".");

    /// <summary>The notes of each bar, in order; times are shares of a bar.</summary>
    internal IReadOnlyList<List<Note>> Bars { get; }

    /// <summary>How many signs share each bar.</summary>
    internal IReadOnlyList<int> Signs { get; }

    public IReadOnlyList<string> Slips { get; }

    public static NoteRow Parse(string text)
    {
        var reader = new Reader();
        foreach (var bar in Split(text)) reader.ReadBar(bar);
        return new NoteRow(reader);
    }

    /// <summary>The signs of each bar; an empty bar has an empty one.</summary>
    internal static string[][] Split(string text) =>
        [.. text.Trim().Trim('|').Split('|').Select(bar => bar.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).DefaultIfEmpty("").ToArray())];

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
        int octave = 4, octaveBefore = 4, written;
        bool sounds;

        public List<List<Note>> Bars { get; } = [];
        public List<int> Signs { get; } = [];
        public List<string> Slips { get; } = [];

        public void ReadBar(string[] read)
        {
            if (read is ["%"] && Bars.Count > 0) octave = octaveBefore;
            else (words, octaveBefore, written) = (read, octave, Bars.Count + 1);
            Bars.Add([]);
            Signs.Add(words.Length);
            for (int i = 0; i < words.Length; i++)
            {
                var parts = words[i].Split('/');
                float length = 1f / words.Length / parts.Length;
                for (int j = 0; j < parts.Length; j++) ReadSign(parts[j], (float)i / words.Length + j * length, length);
            }
        }

        void ReadSign(string sign, float start, float length)
        {
            Head[] heads = sign is "-" or "." ? [] : [.. sign.TrimEnd('!', '~').Split('+').Select(ReadHead).OfType<Head>()];
            sounds = heads.Length > 0 || sounds && sign != "." && (sign == "-" || start > 0);
            if (heads.Length > 0) Bars[^1].Add(new Note(start, length, heads, sign.EndsWith('!') ? 1 : sign.EndsWith('~') ? .45f : Note.Usual));
            else if (sounds)
            {
                var bar = Bars.FindLast(b => b.Count > 0)!;
                bar[^1] = bar[^1] with { Length = bar[^1].Length + length };
            }
        }

        Head? ReadHead(string word)
        {
            if (word == "*") return new Head(HeadKind.WholeChord, 0);
            if (word == "x") return new Head(HeadKind.Drum, (int)Pitch.MiddleC.Semitones);
            if (word is [>= '0' and <= '9']) return new Head(HeadKind.OfChord, word[0] - '0');
            string letter = word;
            if (word is [.., >= '0' and <= '9' and var number]) (octave, letter) = (number - '0', word[..^1]);
            if (Pitch.ReadClass(letter, out int pitchClass) is > 0 and var read && read == letter.Length) return new Head(HeadKind.Pitch, 12 * (octave + 1) + pitchClass);
            Slips.Add($"\"{word}\" in bar {written} is no note");
            return null;
        }
    }
}
