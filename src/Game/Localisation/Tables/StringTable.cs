namespace Lumavale.Localisation;

/// <summary>
/// A table of texts, with one line for each text and tabs between the cells. The first cell is the id, and the others are the text in each language. The first
/// line names the languages.
/// </summary>
public sealed class StringTable : Asset
{
    public StringTable() { }

    public StringTable(string name, string text) => (Name, Text) = (name, text);

    [NotAuthored]
    public string Text { get; private set; } = "";
}
