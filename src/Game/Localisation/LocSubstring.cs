namespace Lumavale.Localisation;

/// <summary>What fills a placeholder of a text: another text with substitutions of its own, or a literal.</summary>
public sealed class LocSubstring
{
    long? number;

    public LocSubstring() { }

    public LocSubstring(int hash) => Set(hash);

    public LocSubstring(LocID? text) => Set(text);

    public LocSubstring(string literal) => Set(literal);

    /// <summary>0 when the literal counts.</summary>
    [Authored("Text")]
    public LocID locHashId { get; set; } = 0;

    [Authored("Literal")]
    public string userDefinedSubstringText { get; set; } = "";

    [Authored("Substitutions")]
    public LocSubstring[]? locSubstringsForLocId { get; set; }

    /// <summary>A name or other text from outside, which comes out exactly as it is written and is never read as markup.</summary>
    public static LocSubstring AsWritten(string name) => new(TextMarkup.Escape(name));

    /// <summary>A number, written in whatever language is shown. A bare <c>int</c> would be taken for the hash of a text.</summary>
    public static LocSubstring Number(long value) => new() { number = value };

    public static implicit operator LocSubstring(int hash) => new(hash);

    public static implicit operator LocSubstring(LocID text) => new(text);

    public static implicit operator LocSubstring(string literal) => new(literal);

    /// <summary>The finished text in the current language.</summary>
    public string SubString => number is { } value ? LocManager.FormatNumber(value)
        : LocManager.AppendSubstringToString(locHashId.locId != 0 ? LocManager.GetTextViaLocHashID(locHashId) : userDefinedSubstringText, locSubstringsForLocId);

    public void Set(int hash) => (locHashId, userDefinedSubstringText, locSubstringsForLocId, number) = (hash, "", null, null);

    public void Set(LocID? text) => Set((int)text);

    public void Set(string literal) => (locHashId, userDefinedSubstringText, locSubstringsForLocId, number) = (0, literal, null, null);

    public void Set(LocID? text, LocSubstring nested)
    {
        Set(text);
        locSubstringsForLocId = [nested];
    }

    /// <summary>Equal when they read the same.</summary>
    public override bool Equals(object? other) => other is LocSubstring substitution && substitution.SubString == SubString;

    public override int GetHashCode() => TextHash.Of(SubString);
}
