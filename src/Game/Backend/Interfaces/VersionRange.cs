/*
 * Parses the two bounds of a range and tells whether a version lies between them. The lower bound
 * belongs to the range; the caller decides about the upper one.
 */
namespace Lumavale.Backend;

/// <summary>A range of versions: from one on ("1.2.0"), or from one to another ("1.2.0-1.5.0").</summary>
public readonly record struct VersionRange
{
    public VersionRange(string? _versionString)
    {
        if (string.IsNullOrWhiteSpace(_versionString)) throw new ArgumentNullException(nameof(_versionString));
        string[] parts = _versionString.Split('-');
        MinVersion = new(parts[0]);
        // Without a second part the range is open upwards, with Version.Max standing in as its
        // bound.
        MaxVersion = parts.Length == 1 ? Version.Max : new(parts[1]);
        if (parts.Length > 1 && MinVersion > MaxVersion)
            throw new InvalidOperationException($"Min version '{MinVersion}' cannot be greater then max version '{MaxVersion}'");
        if (parts.Length > 2) throw new FormatException("Invalid version range format: " + _versionString);
    }

    public Version MinVersion { get; }
    public Version MaxVersion { get; }

    /// <summary>
    /// For "1.2.0-1.5.0", version 1.5.0 is supported only when maxVersionInclusive is true.
    /// </summary>
    public bool IsSupported(Version version, bool maxVersionInclusive) =>
        version >= MinVersion && (maxVersionInclusive ? version <= MaxVersion : version < MaxVersion);
}
