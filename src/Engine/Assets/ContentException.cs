namespace Lumavale.Engine;

/// <summary>Something authored can't be used; the message names the file, the line and the field.</summary>
public sealed class ContentException : Exception
{
    public ContentException(string where, string problem) : base($"{where}: {problem}") => (Where, Problem) = (where, problem);

    /// <summary>Joins several exceptions into one, with a line for each.</summary>
    public ContentException(IReadOnlyList<ContentException> slips) : base(string.Join('\n', slips.Select(slip => slip.Message).Distinct())) => (Where, Problem) = (slips[0].Where, slips[0].Problem);

    public string Where { get; }
    public string Problem { get; }

    /// <summary>True when <see cref="Where"/> names a line, and not only a key.</summary>
    public bool HasLine => Where.EndsWith(')');
}
