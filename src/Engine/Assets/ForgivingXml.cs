using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Lumavale.Engine;

/// <summary>
/// Reads text that isn't well-formed as it was probably meant: quotes are put in where the next attribute begins, a comment without an end is its line, and
/// the indentation tells which elements lack an end or have one too many. Where that doesn't help, the text ends there, as if the file were cut.
/// </summary>
sealed partial class ForgivingXml : XmlTextReader
{
    const int MostMends = 8;

    readonly string text;
    /// <summary>The elements around this place, each with the place of its tag.</summary>
    readonly Stack<(string Name, int Start)> open = [];
    bool hasRoot;
    /// <summary>Where the text can't go on.</summary>
    int? slip;
    /// <summary>The text without that slip, where the indentation tells what it is.</summary>
    string? mended;

    ForgivingXml(string text) : base(new StringReader(text)) => (this.text, DtdProcessing) = (text, DtdProcessing.Prohibit);

    /// <summary>None when there is not even a root.</summary>
    public static XElement? Read(string text, out bool isCut)
    {
        text = text.ReplaceLineEndings("\n");
        for (int mends = 0;; mends++)
        {
            using var reader = new ForgivingXml(text);
            XElement? root = null;
            try { root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root; }
            catch (XmlException error) { reader.slip ??= reader.PlaceOf(error.LineNumber, error.LinePosition); } // in an attribute
            catch (Exception error) when (error is InvalidOperationException or ArgumentException) { }
            isCut = reader.slip != null;
            if (reader.slip is not { } slip || mends == MostMends || reader.Mend(slip) is not { } mended) return root;
            text = mended;
        }
    }

    public override bool EOF => slip != null || base.EOF;

    public override bool Read()
    {
        if (slip != null) return false;
        try
        {
            if (!base.Read()) return false;
        }
        catch (XmlException error)
        {
            slip = PlaceOf(error.LineNumber, error.LinePosition);
            return false;
        }
        hasRoot |= NodeType == XmlNodeType.Element;
        if (NodeType == XmlNodeType.Element) CheckStart(PlaceOf(LineNumber, LinePosition) - 1);
        else if (NodeType == XmlNodeType.EndElement) CheckEnd(PlaceOf(LineNumber, LinePosition) - 2);
        return slip == null;
    }

    void CheckStart(int start)
    {
        if (!IsEmptyElement)
        {
            open.Push((Name, start));
            return;
        }
        // What is indented below it stands in it.
        int end = text.IndexOf("/>", start, StringComparison.Ordinal), next = LineEnd(end);
        while (IsBlank(next)) next = LineEnd(next + 1);
        if (BeginsLine(start) && next < text.Length && Indentation(next + 1) > Indentation(start)) (slip, mended) = (start, text.Remove(end, 1));
    }

    void CheckEnd(int end)
    {
        var element = open.Pop();
        if (!BeginsLine(element.Start) || !BeginsLine(end) || Indentation(element.Start) == Indentation(end)) return;
        slip = end;
        mended = Indentation(end) < Indentation(element.Start) ? Close(element, end) : text.Remove(end, text.IndexOf('>', end) + 1 - end);
    }

    /// <summary>The text without this slip; none when that is beyond mending.</summary>
    string? Mend(int at)
    {
        if (mended != null) return mended;
        int comment = text.LastIndexOf("<!", at, StringComparison.Ordinal);
        while (comment >= 0 && !text.AsSpan(comment, at - comment).Contains("-->", StringComparison.Ordinal))
        {
            int before = comment == 0 ? -1 : text.LastIndexOf("<!--", comment - 1, StringComparison.Ordinal);
            if (before < 0 || text.AsSpan(before, comment - before).Contains("-->", StringComparison.Ordinal)) return text.Remove(comment, LineEnd(comment) - comment);
            comment = before;
        }
        // Too many ends have closed the root already.
        bool isAfterRoot = hasRoot && open.Count == 0;
        int start = isAfterRoot ? text.LastIndexOf("</", at, StringComparison.Ordinal) : at == 0 ? -1 : text.LastIndexOf('<', at - 1);
        int end = start < 0 ? 0 : text.IndexOf('>', start) + 1;
        if (end == 0 || !hasRoot && text[start + 1] == '/') return null;
        if (isAfterRoot) return text.IndexOf('<', end) < 0 ? text[..end] : text.Remove(start, end - start);
        // With more than one end missing the file has been cut.
        if (hasRoot && end <= at && text.AsSpan(end).IsWhiteSpace()) return open.Count == 1 ? $"{text}</{open.Peek().Name}>" : null;
        if (text[start + 1] == '/')
            return open.Any(element => element.Name == text[(start + 2)..(end - 1)].Trim()) ? Close(open.Peek(), start) : $"{text[..start]}</{open.Peek().Name}>{text[end..]}";
        int next = text.IndexOf('<', start + 1);
        if (next > 0 && next < end) end = next;
        string tag = text[start..end];
        var attributes = Attributes().Matches(tag).DistinctBy(attribute => attribute.Groups[1].Value).Select(attribute => $" {attribute.Groups[1].Value}=\"{Escape(attribute.Groups[2].Value)}\"");
        // Lines keep their numbers.
        string mendedTag = ElementName().Match(tag).Value + string.Concat(attributes) + new string('\n', tag.Count('\n')) + (tag.TrimEnd().TrimEnd('>').EndsWith('/') ? "/>" : ">");
        return mendedTag == tag ? null : text[..start] + mendedTag + text[end..];
    }

    static string Escape(string value) => Ampersand().Replace(value, "&amp;").Replace("<", "&lt;", StringComparison.Ordinal).ReplaceLineEndings(" ");

    /// <summary>Before the first line that isn't indented more than the element's own, and before the place where its end was missed.</summary>
    string Close((string Name, int Start) element, int limit)
    {
        int place = LineEnd(element.Start);
        while (place < limit && (IsBlank(place) || Indentation(place + 1) > Indentation(element.Start))) place = LineEnd(place + 1);
        return text.Insert(Math.Min(place, limit), $"</{element.Name}>");
    }

    int PlaceOf(int line, int column)
    {
        int start = 0;
        for (int i = 1; i < line; i++) start = LineEnd(start) + 1;
        return Math.Clamp(start + column - 1, 0, text.Length);
    }

    int LineStart(int place) => place == 0 ? 0 : text.LastIndexOf('\n', place - 1) + 1;

    int LineEnd(int place) => place < text.Length && text.IndexOf('\n', place) is >= 0 and var end ? end : text.Length;

    int Indentation(int place)
    {
        int start = LineStart(Math.Min(place, text.Length)), at = start;
        while (at < text.Length && text[at] == ' ') at++;
        return at - start;
    }

    bool BeginsLine(int place) => place == LineStart(place) + Indentation(place);

    /// <summary>The line after this end of a line.</summary>
    bool IsBlank(int lineEnd) => lineEnd < text.Length && text.AsSpan(lineEnd + 1, LineEnd(lineEnd + 1) - lineEnd - 1).IsWhiteSpace();

    [GeneratedRegex("""^<\w*""")]
    private static partial Regex ElementName();

    /// <summary>A value ends at its quote, or else where the next attribute or the end of the tag follows.</summary>
    [GeneratedRegex("""(?<=[\s"])(\w+)\s*=\s*"?([^"]*?)"?(?=\s+\w+\s*=|\w+\s*="|\s*/?>?\s*$)""")]
    private static partial Regex Attributes();

    [GeneratedRegex("""&(?!(amp|lt|gt|quot|apos|#\w+);)""")]
    private static partial Regex Ampersand();
}
