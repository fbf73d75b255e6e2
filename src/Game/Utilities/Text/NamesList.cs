namespace Lumavale.Utilities;

/// <summary>First names from many countries.</summary>
public sealed class NamesList : Asset
{
    public required List<string> Names { get; set; }
}
