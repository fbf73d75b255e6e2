namespace Lumavale.Engine;

/// <summary>Something authored can't be used; the message names the file, the line and the field.</summary>
public sealed class ContentException(string where, string problem) : Exception($"{where}: {problem}")
{
    public string Where => where;
    public string Problem => problem;
}
