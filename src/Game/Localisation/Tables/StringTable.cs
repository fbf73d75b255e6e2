namespace Lumavale.Localisation;

/// <summary>
/// A table of texts: a line for each, its cells separated by tabs. The first cell is the id, the others are the text in each language;
/// the first line names the languages.
/// </summary>
public sealed class StringTable : Asset
{
    public StringTable() { }

    public StringTable(string name, string text) => (Name, Text) = (name, text);

    [NotAuthored]
    public string Text { get; private set; } = "";
}
