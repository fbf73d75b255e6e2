namespace Lumavale.Engine;

/// <summary>Harmony as text: "C | Am7 | Dm7 G7/B | C". The chords of a bar share it evenly; <c>-</c> goes on, <c>%</c> repeats the bar before.</summary>
public sealed class ChordRow
{
    /// <summary>The tones of each kind of chord, in semitones above its root. The key is what is written behind the root.</summary>
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
        ["aug"] = [0, 4, 8],
        ["sus4"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["7sus4"] = [0, 5, 7, 10],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["add9"] = [0, 2, 4, 7],
        ["madd9"] = [0, 2, 3, 7],
        ["69"] = [0, 2, 4, 7, 9],
        ["9"] = [0, 2, 4, 10],
        ["m9"] = [0, 2, 3, 10],
        ["maj9"] = [0, 2, 4, 11],
        ["7b9"] = [0, 1, 4, 10],
    };

    ChordRow(List<(float, Chord)>[] bars) => Bars = bars;

    /// <summary>The chords of each bar with the share of the bar at which they begin.</summary>
    internal List<(float Start, Chord Chord)>[] Bars { get; }

    public static ChordRow Parse(string text)
    {
        var bars = new List<List<(float, Chord)>>();
        Chord? current = null;
        foreach (string bar in text.Trim().Trim('|').Split('|'))
        {
            string[] words = bar.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) throw new FormatException($"Bar {bars.Count + 1} is empty");
            if (words is ["%"] && bars.Count > 0)
            {
                bars.Add(bars[^1]);
                continue;
            }
            var chords = new List<(float, Chord)>();
            for (int i = 0; i < words.Length; i++)
            {
                if (words[i] != "-") current = ReadChord(words[i]);
                else if (i > 0) continue; // only at a bar's start is the chord noted again
                chords.Add(((float)i / words.Length, current ?? throw new FormatException("There is no chord to go on with")));
            }
            bars.Add(chords);
        }
        return new ChordRow([.. bars]);
    }

    static Chord ReadChord(string text)
    {
        string[] halves = text.Split('/');
        int rootLength = Pitch.ReadClass(halves[0], out int root);
        int bass = root;
        bool isBassRead = halves.Length == 1 || Pitch.ReadClass(halves[1], out bass) == halves[1].Length;
        if (rootLength == 0 || !isBassRead || !kinds.TryGetValue(halves[0][rootLength..], out int[]? tones))
            throw new FormatException($"\"{text}\" is no chord");
        return new Chord(bass, [.. tones.Select(tone => root + tone)]);
    }

    internal sealed record Chord(int Bass, int[] Tones)
    {
        public Chord Moved(int semitones) => semitones == 0 ? this : new Chord(Bass + semitones, [.. Tones.Select(tone => tone + semitones)]);

        public NoteSet Notes => Tones.Aggregate(NoteSet.Of(Bass), (notes, tone) => notes | NoteSet.Of(tone));

        /// <summary>One tone of the chord, played close above <paramref name="lowest"/>.</summary>
        /// <param name="number">1 for the lowest tone, and so on; 0 for the bass.</param>
        public float ToneAbove(Pitch lowest, int number)
        {
            if (number == 0) return Lift(Bass, lowest);
            float[] tones = Voiced(lowest);
            return tones[(number - 1) % tones.Length] + 12 * ((number - 1) / tones.Length);
        }

        /// <summary>All tones in the octave above a note, so that one chord moves to the next by small steps.</summary>
        public float[] Voiced(Pitch lowest) => [.. Tones.Select(tone => Lift(tone, lowest)).Order()];

        static float Lift(int pitchClass, Pitch lowest) => lowest.Semitones + ((pitchClass - (int)lowest.Semitones) % 12 + 12) % 12;
    }
}
