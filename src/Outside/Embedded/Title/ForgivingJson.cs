using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lumavale.Outside.Embedded;

/// <summary>
/// Reads JSON that an author has written as it was probably meant: commas, colons, quotes and brackets may be missing, or be too many. Where it has several lines,
/// their indentation tells where a forgotten bracket belongs. Not for what comes from elsewhere: who sends that must know what they mean.
/// </summary>
sealed partial class ForgivingJson(string text)
{
    readonly Stack<char> ends = [];
    int at;

    /// <param name="kind">Of the whole: an object or a list.</param>
    public static JsonNode Read(string text, JsonValueKind kind)
    {
        var json = new ForgivingJson(CurlyQuote().Replace(text.ReplaceLineEndings("\n"), "\""));
        char start = kind == JsonValueKind.Array ? '[' : '{';
        json.Take(Gap());
        while (json.Next == start) json.at++;
        return json.ReadWhole(start, -1);
    }

    char Next => at < text.Length ? text[at] : '\0';

    /// <param name="indentation">Of the line where it begins; less than 0 where that tells nothing.</param>
    JsonNode ReadWhole(char start, int indentation)
    {
        var (list, fields) = (new JsonArray(), new JsonObject());
        ends.Push(start == '[' ? ']' : '}');
        for (Take(Gap()); at < text.Length; Take(Gap()))
        {
            int own = IndentationHere(out bool beginsLine);
            if (Next is '}' or ']')
            {
                if (beginsLine && own < indentation || Next != ends.Peek() && ends.Contains(Next)) break;
                at++;
                bool isTooMany = ends.Count == 1 ? !Rest().IsMatch(text, at) : indentation >= 0 && (beginsLine ? own : NextLine().Match(text, at).Groups[1].Length) > indentation;
                if (!isTooMany) break;
            }
            else if (beginsLine && own <= indentation) break;
            else if (start == '[') list.Add(ReadValue(own));
            else if (Take(Key()) is { Success: true } key || (key = Take(LoneKey())).Success)
            {
                Take(Blank());
                if (ReadValue(own) is { } value) fields[key.Groups["name"].Value] = value;
            }
            else at++;
        }
        ends.Pop();
        return start == '[' ? list : fields;
    }

    JsonNode? ReadValue(int indentation)
    {
        if (Next is '{' or '[') return ReadWhole(text[at++], indentation);
        if (!Finished().IsMatch(text, at) && Key().IsMatch(text, at)) return ReadWhole('{', indentation);
        if (Take(Finished()) is not { Success: true } value) value = Take(Loose());
        string word = value.Groups["word"].Value.Trim();
        try { return JsonNode.Parse(value.Value.Contains('"') ? $"\"{word}\"" : word); }
        catch (JsonException) { return word == "" ? null : (JsonNode)word; }
    }

    /// <summary>Of this line; -1 for the first one, which may stand behind something.</summary>
    int IndentationHere(out bool beginsLine)
    {
        int line = at == 0 ? 0 : text.LastIndexOf('\n', at - 1) + 1, width = text.AsSpan(line, at - line).IndexOfAnyExcept(' ', '\t');
        beginsLine = line > 0 && width < 0;
        return line == 0 ? -1 : beginsLine ? at - line : width;
    }

    /// <summary>Goes on behind it, if it stands here.</summary>
    Match Take(Regex what)
    {
        var match = what.Match(text, at);
        if (match.Success) at += match.Length;
        return match;
    }

    [GeneratedRegex("[“”„]")]
    private static partial Regex CurlyQuote();

    [GeneratedRegex(@"\G[\s,]*")]
    private static partial Regex Gap();

    [GeneratedRegex(@"\G\s*")]
    private static partial Regex Blank();

    /// <summary>Nothing follows but ends.</summary>
    [GeneratedRegex(@"\G[\s,}\]]*\z")]
    private static partial Regex Rest();

    [GeneratedRegex(@"\G[\s,]*\n([ \t]*)(?=\S)")]
    private static partial Regex NextLine();

    [GeneratedRegex("""\G(?:"(?<name>(?:[^"\\\n]|\\.)*)"|"*(?<name>(?:[^":{}\[\],\n]|\[\w+\])+?)"*)\s*:+""")]
    private static partial Regex Key();

    /// <summary>It lacks its colon.</summary>
    [GeneratedRegex("""\G(?:"(?<name>[^"\n]+)"|(?<name>\w+))""")]
    private static partial Regex LoneKey();

    /// <summary>Nothing is wrong with it.</summary>
    [GeneratedRegex("""\G(?:"(?<word>(?:[^"\\\n]|\\.)*)"(?=\s*(?:[,}\]\n]|\z)|\s+")|(?<word>-?\d[\d.]*|true|false|null)(?=[\s,}\]]|\z))""")]
    private static partial Regex Finished();

    [GeneratedRegex("""\G"*(?<word>[^",{}\[\]\n]*)"*""")]
    private static partial Regex Loose();
}
