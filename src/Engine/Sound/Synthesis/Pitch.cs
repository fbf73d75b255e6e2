namespace Lumavale.Engine;

/// <summary>The height of a note in semitones, 60 being the middle C. Written as "c4", "f#5" or "bb3".</summary>
public readonly record struct Pitch(float Semitones)
{
    /// <summary>Instruments are written at this note; another one moves all their layers.</summary>
    public static readonly Pitch MiddleC = new(60);

    public float Frequency => 440 * MathF.Pow(2, (Semitones - 69) / 12);

    public static Pitch Parse(string text)
    {
        int read = ReadClass(text, out int pitchClass);
        return read > 0 && int.TryParse(text.AsSpan(read), out int octave)
            ? new Pitch(12 * (octave + 1) + pitchClass)
            : throw new FormatException($"\"{text}\" is no note such as c4, f#5 or bb3");
    }

    /// <summary>Reads a letter in either case with its sharps or flats. Returns how many characters it took, 0 where no note begins.</summary>
    /// <param name="pitchClass">Semitones above C.</param>
    internal static int ReadClass(ReadOnlySpan<char> text, out int pitchClass)
    {
        pitchClass = text.IsEmpty ? -1 : "c.d.ef.g.a.b".IndexOf(char.ToLowerInvariant(text[0]));
        if (pitchClass < 0 || text[0] == '.') return 0;
        int read = 1;
        for (; read < text.Length && text[read] is '#' or 'b'; read++) pitchClass += text[read] == '#' ? 1 : -1;
        return read;
    }
}
