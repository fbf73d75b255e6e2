/*
 * Parses a dotted version once, in the constructor, and then compares the numbers, not the text.
 * Order and equality take separate paths: the order operators go through Compare, which stops at
 * the shorter version, while equality wants the whole sequences to match.
 */
using System.Globalization;

namespace Lumavale.Backend;

/// <summary>
/// A version of up to three numbers, such as 1.2.3. Only numbers that both versions have are compared, so 1.2 is neither greater nor less than 1.2.3, nor
/// equal to it.
/// </summary>
public readonly struct Version : IComparable, IEquatable<Version>
{
    public static readonly Version Min = new("0.1.0"), Max = new("99999.9999999.9999999");

    /// <summary>
    /// Null only in a default value, which never ran the constructor; VersionNumbers turns that
    /// into an empty array.
    /// </summary>
    readonly uint[]? numbers;

    public Version(string? _versionString)
    {
        if (string.IsNullOrWhiteSpace(_versionString)) throw new ArgumentNullException(nameof(_versionString));
        string[] parts = _versionString.Trim().Split('.');
        if (parts.Length > 3) throw new InvalidOperationException("Version string cannot be longer then 3 levels deep, given string: " + _versionString);
        VersionString = _versionString;
        // An empty or non-numeric part, as in "1..2", throws a FormatException here.
        numbers = [.. parts.Select(part => uint.Parse(part, CultureInfo.InvariantCulture))];
    }

    public uint[] VersionNumbers => numbers ?? [];

    /// <summary>The text as it was given.</summary>
    public string VersionString { get; }

    public static bool operator ==(Version a, Version b) => a.Equals(b);
    public static bool operator !=(Version a, Version b) => !a.Equals(b);
    public static bool operator >(Version a, Version b) => Compare(a, b) > 0;
    public static bool operator <(Version a, Version b) => Compare(a, b) < 0;
    /// <summary>
    /// Being "not less" isn't enough: 1.2 &gt;= 1.2.3 is false, since Compare gives 0 but the two
    /// aren't equal.
    /// </summary>
    public static bool operator >=(Version a, Version b) => a == b || a > b;
    public static bool operator <=(Version a, Version b) => a == b || a < b;

    public int CompareTo(object? other) =>
        other is Version version ? Compare(this, version) : throw new InvalidOperationException("Attempt to compare to object that is not Version");

    public bool Equals(Version other) => VersionNumbers.SequenceEqual(other.VersionNumbers);

    public override bool Equals(object? other) => other is Version version && Equals(version);

    /// <summary>
    /// Built from the numbers, so that "1.2" and "01.2", which are equal, share a hash.
    /// </summary>
    public override int GetHashCode() => VersionNumbers.Aggregate(0, HashCode.Combine);

    public override string ToString() => VersionString;

    /// <summary>
    /// The first pair that differs decides: for 1.2.3 and 1.10 the ones match, then 2 is below 10,
    /// so the result is negative. Without a difference it is 0.
    /// </summary>
    static int Compare(Version a, Version b) => a.VersionNumbers.Zip(b.VersionNumbers, (x, y) => x.CompareTo(y)).FirstOrDefault(order => order != 0);
}
