namespace Lumavale.Engine;

/// <summary>Something authored can't be used; the message names the file, the line and the field.</summary>
public sealed class ContentException : Exception
{
    public ContentException(string where, string problem) : base($"{where}: {problem}") => HasLine = where.EndsWith(')'); // as in "file.xml(12)"

    /// <summary>Joins several exceptions, each of which names its line in a file.</summary>
    public ContentException(IEnumerable<ContentException> slips) : base(string.Join('\n', slips.Select(slip => slip.Message).Distinct())) => HasLine = true;

    /// <summary>True when the message names a line, and not only a key.</summary>
    public bool HasLine { get; }
}
