using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Lumavale.Engine;

/// <summary>
/// Reads text that isn't well-formed as it was probably meant: a tag loses the attributes from the slip on, and an end that is missing or misspelt is put
/// right. Where that doesn't help, the text ends there, as if the file were cut.
/// </summary>
sealed partial class ForgivingXml : XmlTextReader
{
    const int MostMends = 8;

    readonly Stack<string> open = [];
    XmlException? slip;
    bool hasRoot;

    ForgivingXml(string text) : base(new StringReader(text)) => DtdProcessing = DtdProcessing.Prohibit;

    /// <summary>None when there is not even a root.</summary>
    public static XElement? Read(string text, out bool isCut)
    {
        for (int mends = 0;; mends++)
        {
            using var reader = new ForgivingXml(text);
            XElement? root = null;
            try { root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root; }
            catch (InvalidOperationException) { }
            isCut = reader.slip != null;
            if (reader.slip is not { } slip || mends == MostMends || reader.Mend(text, slip) is not { } mended) return root;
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
            slip = error;
            return false;
        }
        hasRoot |= NodeType == XmlNodeType.Element;
        if (NodeType == XmlNodeType.EndElement) open.Pop();
        else if (NodeType == XmlNodeType.Element && !IsEmptyElement) open.Push(Name);
        return true;
    }

    /// <summary>The text without this slip; none when that is beyond mending.</summary>
    string? Mend(string text, XmlException slip)
    {
        int at = 0;
        for (int line = 1; line < slip.LineNumber; line++) at = text.IndexOf('\n', at) + 1;
        at = Math.Min(at + slip.LinePosition - 1, text.Length);
        // Too many ends have closed the root already.
        bool isAfterRoot = hasRoot && open.Count == 0;
        int start = at == 0 ? -1 : !isAfterRoot ? text.LastIndexOf('<', at - 1) : text.LastIndexOf("</", at, StringComparison.Ordinal);
        int end = start < 0 ? 0 : text.IndexOf('>', start) + 1;
        if (end == 0 || text[start + 1] is '!' or '?') return null;
        if (isAfterRoot) return text.IndexOf('<', end) < 0 ? text[..end] : text.Remove(start, end - start);
        // One end is missing. With more of them the file has been cut.
        if (hasRoot && end <= at && text.AsSpan(end).IsWhiteSpace()) return open.Count == 1 ? $"{text}</{open.Peek()}>" : null;
        string tag = text[start..end], mended;
        if (tag[1] == '/') mended = $"</{open.Peek()}>" + (open.Contains(tag[2..^1].Trim()) ? tag : "");
        else
        {
            string whole = WholeAttributes().Match(tag[..Math.Min(at - start, tag.Length)]).Value;
            // Lines keep their numbers.
            mended = whole + new string('\n', tag.Count('\n') - whole.Count('\n')) + (tag[^2] == '/' ? "/>" : ">");
        }
        return mended == tag ? null : text[..start] + mended + text[end..];
    }

    [GeneratedRegex("""^<\w+(\s+\w+="[^"<>]*")*""")]
    private static partial Regex WholeAttributes();
}
