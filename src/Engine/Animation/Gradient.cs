/*
 * Holds colour keys in an immutable value and blends the two around a given time. Evaluate walks
 * the keys in order and so relies on ascending times; Parse checks that order, while the
 * constructor leaves it to its caller.
 */
namespace Lumavale.Engine;

/// <summary>
/// A colour that changes over a time from 0 to 1, linearly between its keys. Authors write colours with commas, spread evenly ("white, rose"), or with
/// their times ("0: white, .8: white, 1: clear").
/// </summary>
public readonly struct Gradient : IEquatable<Gradient>
{
    /// <summary>
    /// Null when there are no keys, never an empty array, so keys[0] exists once null is ruled out.
    /// </summary>
    readonly (float Time, Color Color)[]? keys;

    /// <param name="keys">In the order of their times.</param>
    public Gradient(params ReadOnlySpan<(float Time, Color Color)> keys) => this.keys = keys.IsEmpty ? null : keys.ToArray();

    public static implicit operator Gradient(Color color) => new((0, color));

    public Color Evaluate(float time)
    {
        if (keys == null) return Color.White;
        if (time <= keys[0].Time) return keys[0].Color;
        for (int i = 1; i < keys.Length; i++)
        {
            var (end, color) = keys[i];
            // Of two keys at the same time, the later one counts from that moment on, which makes
            // a hard change. Skipping the earlier also keeps end - start above 0 in the division
            // below.
            if (time >= end) continue;
            var (start, before) = keys[i - 1];
            return Color.Lerp(before, color, (time - start) / (end - start));
        }
        return keys[^1].Color;
    }

    public static Gradient Parse(string text)
    {
        string[] parts = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var keys = new (float, Color)[parts.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            string[] words = parts[i].Split(':', StringSplitOptions.TrimEntries);
            // The even time goes by the place among all parts, timed or not: "white, .2: rose,
            // clear" gives 0, .2 and 1.
            float time = words.Length == 2 ? NumberText.Read(words[0])
                : keys.Length == 1 ? 0
                : i / (keys.Length - 1f);
            keys[i] = (time, Color.Parse(words[^1]));
        }
        if (keys.Zip(keys.Skip(1)).Any(pair => pair.First.Item1 > pair.Second.Item1))
            throw new FormatException("The keys must stand in the order of their times");
        return new Gradient(keys);
    }

    public bool Equals(Gradient other) => keys == other.keys || keys.AsSpan().SequenceEqual(other.keys);
    public override bool Equals(object? obj) => obj is Gradient other && Equals(other);
    /// <summary>
    /// Gradients that differ only in later keys share a hash; Equals tells them apart.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(keys?.Length, keys?[0]);
    public static bool operator ==(Gradient a, Gradient b) => a.Equals(b);
    public static bool operator !=(Gradient a, Gradient b) => !a.Equals(b);
}
