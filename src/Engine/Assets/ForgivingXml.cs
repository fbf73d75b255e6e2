using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Lumavale.Engine;

/// <summary>
/// Reads text that isn't well-formed as it was probably meant. It is written anew, line for line: quotes and brackets stand where the next attribute or tag
/// begins, and the indentation tells which elements lack an end or have one too many.
/// </summary>
sealed partial class ForgivingXml
{
    readonly string text;
    readonly StringBuilder mended = new();
    readonly Element document = new("", 0, 0, -1, false);
    readonly Stack<Element> open = [];
    /// <summary>The tag before, unless it was an end.</summary>
    Element? last;
    int at, lastEnd;

    ForgivingXml(string text)
    {
        this.text = text;
        open.Push(document);
        while (at < text.Length) ReadNext();
        IsCut |= open.Count > 2;
        while (open.Count > 1) CloseUnended();
        KeepRoot();
    }

    bool IsCut { get; set; }

    /// <summary>Where the text can't be right, and what is wrong there.</summary>
    (int Line, string Problem)? Slip { get; set; }

    /// <summary>None when there is not even a root.</summary>
    /// <param name="isCut">The end is missing.</param>
    public static XElement? Read(string text, out bool isCut, out (int Line, string Problem)? slip)
    {
        var xml = new ForgivingXml(text.ReplaceLineEndings("\n"));
        (isCut, slip) = (xml.IsCut, xml.Slip);
        try { return XDocument.Parse(xml.mended.ToString(), LoadOptions.SetLineInfo).Root; }
        catch (XmlException) { return null; }
    }

    void ReadNext()
    {
        if (Take(Comment()) is { Success: true } comment)
        {
            if (!comment.Value.EndsWith("-->", StringComparison.Ordinal)) Note(comment.Index, "The comment has no end");
            CopyLines(comment.Value);
        }
        else if (Take(Data()) is { Success: true } data)
        {
            if (!data.Groups["end"].Success) Note(data.Index, "\"]]>\" is missing");
            mended.Append("<![CDATA[").Append(data.Groups["text"].Value).Append("]]>");
        }
        else if (Take(TagStart()) is { Success: true } tag)
        {
            int start = tag.Index, line = text.LastIndexOf('\n', start) + 1;
            var element = new Element(tag.Groups[2].Value, start, line, IndentationAt(line), IsFirst: text.AsSpan(line, start - line).IsWhiteSpace());
            if (tag.Value.Count('<') != 1) Note(start, $"{element.Name}: One \"<\" belongs in front of it");
            if (tag.Groups[1].Length > 0 || LacksSlash(element)) ReadEnd(element);
            else ReadStart(element);
        }
        else
        {
            char next = text[at++];
            if (char.IsWhiteSpace(next) || open.Count > 1 && next != '<' && (next != '&' || Entity().IsMatch(text, at - 1))) mended.Append(next == '>' ? "&gt;" : next.ToString());
            else Note(at - 1, $"\"{next}\" doesn't belong there");
        }
    }

    // ---- Elements ----

    /// <summary>What stands in front of it or behind it has strayed there. The root is what holds most.</summary>
    void KeepRoot()
    {
        var roots = document.Children;
        if (roots.Count < 2) return;
        int[] ends = [.. roots.Skip(1).Select(next => next.Place), mended.Length];
        int root = Enumerable.Range(0, roots.Count).MaxBy(i => ends[i] - roots[i].Place);
        var stray = roots[root == 0 ? 1 : 0];
        Note(stray.Start, $"<{stray.Name}> stands outside of <{roots[root].Name}>");
        mended.Length = ends[root];
        string before = mended.ToString(0, roots[root].Place);
        mended.Remove(0, before.Length).Insert(0, "\n", before.Count('\n'));
    }

    void ReadStart(Element element)
    {
        var (attributes, isEmpty) = ReadAttributes();
        if (IsCut) return;
        // An end in the same line came too early.
        if (!element.IsFirst && open.Peek() == document && document.Children is [.., { IsEmpty: false } root])
        {
            mended.Remove(lastEnd, root.Name.Length + 3);
            open.Push(root);
        }
        bool isDouble = last is { IsEmpty: false } && element.IsFirst && (last.Name, last.Attributes, last.Indentation) == (element.Name, attributes, element.Indentation);
        if (element.IsFirst && !isDouble)
            while (open.Count > 2 && open.Peek().Indentation >= element.Indentation) CloseUnended();
        if (isDouble)
        {
            Note(element.Start, $"<{element.Name}> stands there twice");
            CopyLines(attributes);
            return;
        }
        last = element with { Attributes = attributes, IsEmpty = isEmpty, Place = mended.Length };
        open.Peek().Children.Add(last);
        mended.Append('<').Append(element.Name).Append(attributes).Append(isEmpty ? "/>" : ">");
        if (!isEmpty) open.Push(last);
    }

    void ReadEnd(Element end)
    {
        if (!Take(TagEnd()).Success) Note(end.Start, $"</{end.Name}: \">\" is missing");
        last = null;
        var candidates = open.Where(element => element.Line == end.Line || (end.IsFirst ? element.Indentation == end.Indentation : element.Name == end.Name && element.Indentation >= NextIndentation())).ToArray();
        var ended = Array.Find(candidates, element => element.Name == end.Name) ?? candidates.FirstOrDefault();
        if (ended == null || ended == document)
        {
            if (!end.IsFirst || !FindStart(end)) Note(end.Start, $"</{end.Name}> ends nothing");
            return;
        }
        if (ended.Name != end.Name) Note(end.Start, $"</{end.Name}> ends <{ended.Name}>");
        while (open.Peek() != ended) CloseUnended();
        Close();
    }

    /// <summary>What is indented below an end without a start belongs into it. The line above may have been closed by mistake, or else one is gone.</summary>
    bool FindStart(Element end)
    {
        var children = open.Peek().Children;
        int first = children.FindLastIndex(child => child.Indentation <= end.Indentation) + 1;
        if (first == children.Count) return false;
        if (first > 0 && children[first - 1] is { IsEmpty: true } start && (start.Name, start.Indentation) == (end.Name, end.Indentation))
        {
            Note(start.Start, $"<{start.Name}/> ends before what stands in it");
            mended.Remove(start.Place + 1 + start.Name.Length + start.Attributes.Length, 1);
            first--;
        }
        else
        {
            start = end with { Start = children[first].Start, Place = children[first].Place };
            Note(start.Start, $"<{end.Name}> is missing");
            mended.Insert(start.Place, $"<{end.Name}>");
        }
        children.RemoveRange(first, children.Count - first);
        children.Add(start with { IsEmpty = false });
        open.Push(start);
        Close();
        return true;
    }

    /// <summary>It is called like what it stands in, and nothing stands in it.</summary>
    bool LacksSlash(Element element)
    {
        if (!open.Any(other => other.Name == element.Name && (element.IsFirst ? other.Indentation == element.Indentation : other.Line == element.Line))) return false;
        if (!LastInLine().IsMatch(text, at) || NextIndentation() > element.Indentation) return false;
        Note(element.Start, $"<{element.Name}> has no \"/\"");
        return true;
    }

    void CloseUnended()
    {
        Note(open.Peek().Start, $"<{open.Peek().Name}> has no end");
        Close();
    }

    void Close()
    {
        lastEnd = mended.Length;
        mended.Append("</").Append(open.Pop().Name).Append('>');
    }

    // ---- Attributes ----

    (string Text, bool IsEmpty) ReadAttributes()
    {
        var (attributes, names) = (new StringBuilder(), new HashSet<string>());
        for (bool hasSlash = false;;)
        {
            if (at == text.Length || text[at] == '<')
            {
                Note(text.AsSpan(0, at).TrimEnd().Length - 1, "\">\" is missing");
                IsCut |= at == text.Length && !hasSlash;
                return (attributes.ToString(), hasSlash);
            }
            if (Take(TagEnd()) is { Success: true } end) return (attributes.ToString(), hasSlash || end.Value[0] == '/');
            if (Take(Attribute()) is not { Success: true } attribute)
            {
                char next = text[at++];
                hasSlash = next == '/' || hasSlash && char.IsWhiteSpace(next);
                if (char.IsWhiteSpace(next)) attributes.Append(next);
                else if (next != '/') Note(at - 1, $"\"{next}\" doesn't belong there");
                continue;
            }
            hasSlash = false;
            string name = attribute.Groups[1].Value, quote = attribute.Groups[3].Value;
            if (attribute.Groups[2].Value != "=") Note(attribute.Index, $"{name}: One \"=\" belongs behind it");
            string value = attribute.Groups[2].Length + quote.Length == 0 ? "" : ReadValue(name, quote);
            if (names.Add(name)) attributes.Append($" {name}=\"{Escape(value)}\"");
            else Note(attribute.Index, $"{name} stands there twice");
        }
    }

    string ReadValue(string name, string quote)
    {
        int start = at;
        var value = Take(quote == "" ? BareValue() : quote == "'" ? SingleQuoted() : Quoted());
        if (quote.Length != 1 || !value.Groups["end"].Success) Note(start, $"{name}: A quote is {(quote.Length > 1 ? "too many" : "missing")}");
        return value.Groups["value"].Value;
    }

    static string Escape(string value) => LoneAmpersand().Replace(value, "&amp;").Replace("<", "&lt;", StringComparison.Ordinal).Replace("\"", "&quot;", StringComparison.Ordinal);

    // ---- Text ----

    /// <summary>Goes on behind it, if it stands here.</summary>
    Match Take(Regex what)
    {
        var match = what.Match(text, at);
        if (match.Success) at += match.Length;
        return match;
    }

    int IndentationAt(int line)
    {
        int width = 0;
        for (int i = line; i < text.Length && text[i] is ' ' or '\t'; i++) width += text[i] == '\t' ? 2 : 1;
        return width;
    }

    /// <summary>Of the next line that isn't blank.</summary>
    int NextIndentation() => NextLine().Match(text, at) is { Success: true } next ? IndentationAt(next.Index + next.Length) : 0;

    /// <summary>So that all lines keep their numbers.</summary>
    void CopyLines(string passed) => mended.Append('\n', passed.Count('\n'));

    void Note(int place, string problem) => Slip ??= (text.AsSpan(0, Math.Clamp(place, 0, text.Length)).Count('\n') + 1, problem);

    /// <summary>Without an end, it goes on to the next line that begins with a tag.</summary>
    [GeneratedRegex("""\G(?:<|(?<=^\s*))!--(?:(?:(?!<!--).)*?-->|.*?(?=^\s*<|\z))""", RegexOptions.Singleline | RegexOptions.Multiline)]
    private static partial Regex Comment();

    [GeneratedRegex("""\G<!\[CDATA\[(?:(?<text>(?:(?!<!\[).)*?)(?<end>\]\]>)|(?<text>.*?)\]*>?(?=\s*</))""", RegexOptions.Singleline)]
    private static partial Regex Data();

    /// <summary>At the beginning of a line the bracket may be missing.</summary>
    [GeneratedRegex("""\G(?:<[<\s]*|(?<=^\s*)(?=/?[A-Z]\w*(?:\s+\w+=|/?>)))(/*)\s*([A-Za-z_]\w*)""", RegexOptions.Multiline)]
    private static partial Regex TagStart();

    /// <summary>Not where attributes follow.</summary>
    [GeneratedRegex("""\G\s*/?\s*>(?!\s*\w*\s*=\s*["'])""")]
    private static partial Regex TagEnd();

    [GeneratedRegex("""\G([A-Za-z_]\w*)\s*(=*)\s*("(?:"(?=\w+\b(?!\s*=)))?|'?)""")]
    private static partial Regex Attribute();

    /// <summary>It ends in front of the next attribute or of the tag's end, if there is no quote.</summary>
    [GeneratedRegex("""\G(?<value>[^"<]*?)(?:(?<end>")|(?=\s*[A-Z]\w*\s*=\s*"|\s*/?>[^"<]*(?:<|\z)|\s*(?:<|\z)))""")]
    private static partial Regex Quoted();

    [GeneratedRegex("""\G(?<value>[^'<]*?)(?:(?<end>')|(?=\s*/?>[^'<]*(?:<|\z)|\s*(?:<|\z)))""")]
    private static partial Regex SingleQuoted();

    [GeneratedRegex("""\G(?:(?<value>[^"<>=]*)"|(?<value>[^"<>=]*?)(?=\s+\w+\s*=|\s*/?>|\s*["<=]|\z))""")]
    private static partial Regex BareValue();

    [GeneratedRegex("""\G&(amp|lt|gt|quot|apos|#\w+);""")]
    private static partial Regex Entity();

    [GeneratedRegex("""&(?!(amp|lt|gt|quot|apos|#\w+);)""")]
    private static partial Regex LoneAmpersand();

    [GeneratedRegex("""\G[ \t]*>[ \t]*(?:\n|\z)""")]
    private static partial Regex LastInLine();

    [GeneratedRegex("""\G.*\n(?:\s*\n)?(?=\s*\S)""")]
    private static partial Regex NextLine();

    /// <param name="Line">Where its line begins.</param>
    /// <param name="Indentation">Of its line.</param>
    /// <param name="IsFirst">It begins its line.</param>
    /// <param name="IsEmpty">Its own tag closes it.</param>
    /// <param name="Place">In the text that is written.</param>
    sealed record Element(string Name, int Start, int Line, int Indentation, bool IsFirst, string Attributes = "", bool IsEmpty = false, int Place = 0)
    {
        public List<Element> Children { get; } = [];
    }
}
