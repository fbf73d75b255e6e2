namespace Lumavale.Localisation;

/// <summary>The value for a placeholder of a text: another text with its own substitutions, a number, or a literal.</summary>
public sealed class LocSubstring
{
    long? number;

    public LocSubstring() { }

    public LocSubstring(int hash) => Set(hash);

    public LocSubstring(LocID? text) => Set(text);

    public LocSubstring(string literal) => Set(literal);

    /// <summary>The text to put in; 0 to use the literal.</summary>
    [Authored("Text")]
    public LocID locHashId { get; set; } = 0;

    [Authored("Literal")]
    public string userDefinedSubstringText { get; set; } = "";

    [Authored("Substitutions")]
    public LocSubstring[]? locSubstringsForLocId { get; set; }

    /// <summary>A name that somebody typed. It is shown exactly as it is written, and never read as markup.</summary>
    public static LocSubstring AsWritten(string name) => new(TextMarkup.Escape(name));

    /// <summary>A number, formatted for the player's language. A plain <c>int</c> would be taken for the hash of a text.</summary>
    public static LocSubstring Number(long value) => new() { number = value };

    public static implicit operator LocSubstring(int hash) => new(hash);

    public static implicit operator LocSubstring(LocID text) => new(text);

    public static implicit operator LocSubstring(string literal) => new(literal);

    /// <summary>The finished text in the current language.</summary>
    public string SubString
    {
        get
        {
            if (number is { } value) return LocManager.FormatNumber(value);
            string text = locHashId.locId != 0 ? LocManager.GetTextViaLocHashID(locHashId) : userDefinedSubstringText;
            return LocManager.AppendSubstringToString(text, locSubstringsForLocId);
        }
    }

    public void Set(int hash)
    {
        locHashId = hash;
        userDefinedSubstringText = "";
        locSubstringsForLocId = null;
        number = null;
    }

    public void Set(LocID? text) => Set((int)text); // null logs an error and gives an empty text

    public void Set(string literal)
    {
        locHashId = 0;
        userDefinedSubstringText = literal;
        locSubstringsForLocId = null;
        number = null;
    }

    public void Set(LocID? text, LocSubstring nested)
    {
        Set(text);
        locSubstringsForLocId = [nested];
    }

    /// <summary>True when both give the same text.</summary>
    public override bool Equals(object? other) => other is LocSubstring substitution && substitution.SubString == SubString;

    public override int GetHashCode() => TextHash.Of(SubString);
}
