namespace Lumavale.Engine;

/// <summary>A point that a <see cref="Curve"/> passes, with its slopes (value by time) before and after. An infinite slope holds the value until the next key.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>What a curve does before its first key and after its last.</summary>
public enum CurveWrap { Hold, Repeat, BackAndForth }

/// <summary>
/// A value that changes over time: keys, joined by smooth lines (cubic Hermite). Never changed once made, so that it can be shared.
/// <para>
/// Authors write values, spread evenly from 0 to 1 ("0 1.2 1"), or keys with their times ("0:0 .2:1.2 .3:1"). The line is smooth and flat at both ends.
/// Words in front change that: <c>quick</c> starts at full speed, <c>linear</c> draws straight lines, <c>steps</c> holds each value until the next key,
/// <c>repeat</c> and <c>back-and-forth</c> go on after the end. Slopes can be given for each key: "0:0/2 1:1/0" (both), "1:1/0/3" (before, after).
/// </para>
/// </summary>
public readonly struct Curve : IEquatable<Curve>
{
    readonly CurveKey[]? keys;
    readonly CurveWrap wrap;

    /// <param name="keys">In the order of their times.</param>
    public Curve(ReadOnlySpan<CurveKey> keys, CurveWrap wrap = CurveWrap.Hold)
    {
        this.keys = keys.IsEmpty ? null : keys.ToArray();
        this.wrap = wrap;
    }

    public static Curve Constant(float value) => new([new CurveKey(0, value)]);

    public static Curve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        float slope = (endValue - startValue) / (endTime - startTime);
        return new Curve([new CurveKey(startTime, startValue, slope, slope), new CurveKey(endTime, endValue, slope, slope)]);
    }

    /// <summary>Smooth, and flat at both ends.</summary>
    public static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue) =>
        new([new CurveKey(startTime, startValue), new CurveKey(endTime, endValue)]);

    /// <summary>True for a curve without keys, the default; its value is always 0.</summary>
    public bool IsEmpty => keys == null;

    public ReadOnlySpan<CurveKey> Keys => keys;

    public float Start => keys?[0].Time ?? 0;

    public float End => keys?[^1].Time ?? 0;

    public float Evaluate(float time)
    {
        if (keys == null) return 0;
        if (wrap != CurveWrap.Hold) time = Fold(time);
        if (time <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
            if (time < keys[i].Time) return Between(keys[i - 1], keys[i], time);
        return keys[^1].Value;
    }

    static float Between(in CurveKey a, in CurveKey b, float time)
    {
        if (float.IsInfinity(a.Out) || float.IsInfinity(b.In)) return a.Value;
        float span = b.Time - a.Time;
        float t = (time - a.Time) / span;
        float t2 = t * t;
        float t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * span * a.Out + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * span * b.In;
    }

    /// <summary>Brings a time outside the keys back between them.</summary>
    float Fold(float time)
    {
        float length = End - Start;
        if (length <= 0 || (time >= Start && time <= End)) return time;
        float rounds = (time - Start) / length;
        float round = MathF.Floor(rounds);
        float rest = rounds - round;
        if (wrap == CurveWrap.BackAndForth && (int)round % 2 != 0) rest = 1 - rest;
        return Start + rest * length;
    }

    // ---- Text ----

    enum Line { Smooth, Quick, Straight, Steps }

    public static Curve Parse(string text)
    {
        var line = Line.Smooth;
        var wrap = CurveWrap.Hold;
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        for (; words.Count > 0 && char.IsLetter(words[0][0]); words.RemoveAt(0))
        {
            switch (words[0])
            {
                case "smooth": line = Line.Smooth; break;
                case "quick": line = Line.Quick; break;
                case "linear": line = Line.Straight; break;
                case "steps": line = Line.Steps; break;
                case "repeat": wrap = CurveWrap.Repeat; break;
                case "back-and-forth": wrap = CurveWrap.BackAndForth; break;
                default: throw new FormatException($"\"{words[0]}\" is no kind of curve");
            }
        }
        var keys = new CurveKey[words.Count];
        bool[] hasSlopes = new bool[words.Count];
        for (int i = 0; i < keys.Length; i++)
        {
            string[] parts = words[i].Split(':');
            if (parts.Length > 2) throw new FormatException($"\"{words[i]}\" is no key: a space stands between two");
            float[] values = parts[^1].Split('/').Select(value => NumberText.Read(value)).ToArray();
            float time = parts.Length == 2 ? NumberText.Read(parts[0])
                : keys.Length == 1 ? 0
                : i / (keys.Length - 1f);
            if (i > 0 && time < keys[i - 1].Time) throw new FormatException("The keys must stand in the order of their times");
            hasSlopes[i] = values.Length > 1;
            keys[i] = new CurveKey(time, values[0], hasSlopes[i] ? values[1] : 0, hasSlopes[i] ? values[^1] : 0);
        }
        for (int i = 0; i < keys.Length; i++)
            if (!hasSlopes[i]) keys[i] = WithSlopes(keys, i, line);
        return new Curve(keys, wrap);
    }

    static CurveKey WithSlopes(CurveKey[] keys, int i, Line line)
    {
        float before = i == 0 ? 0 : Slope(keys[i - 1], keys[i]);
        float after = i == keys.Length - 1 ? 0 : Slope(keys[i], keys[i + 1]);
        switch (line)
        {
            case Line.Straight: return keys[i] with { In = before, Out = after };
            case Line.Steps: return keys[i] with { In = float.PositiveInfinity, Out = float.PositiveInfinity };
            case Line.Quick when i == 0: return keys[i] with { Out = 2 * after }; // from twice the mean speed it slows down evenly
        }
        // Flat where the line turns, so that it never shoots past a key; elsewhere the harmonic mean of the slopes before and after.
        float slope = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        return keys[i] with { In = slope, Out = slope };
    }

    static float Slope(in CurveKey a, in CurveKey b) => a.Time == b.Time ? 0 : (b.Value - a.Value) / (b.Time - a.Time);

    // ---- Equality ----

    public bool Equals(Curve other) => wrap == other.wrap && (keys == other.keys || Keys.SequenceEqual(other.Keys));
    public override bool Equals(object? obj) => obj is Curve other && Equals(other);
    public override int GetHashCode() => HashCode.Combine(keys?.Length, End, wrap);
    public static bool operator ==(Curve a, Curve b) => a.Equals(b);
    public static bool operator !=(Curve a, Curve b) => !a.Equals(b);
}
