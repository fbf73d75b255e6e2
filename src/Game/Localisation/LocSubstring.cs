namespace Lumavale.Localisation;

/// <summary>What fills a placeholder of a text: another text.</summary>
public sealed class LocSubstring(LocID text)
{
    public int locHashId = text.locId;

    public static implicit operator LocSubstring(LocID text) => new(text);
}
