using System.Text;

namespace Lumavale.Localisation;

/// <summary>A text as an author has written it into a file, see <see cref="StringTableFiles"/>.</summary>
/// <param name="Place">The file, and the line with its name.</param>
/// <param name="Cells">For each language; none where it may be left out.</param>
[NotPatchable]
sealed record AuthoredText(string Place, string[] Ids, string?[] Cells)
{
    /// <summary>As most people save a file that isn't UTF-8.</summary>
    static readonly Encoding western = CodePagesEncodingProvider.Instance.GetEncoding(1252)!;

    /// <summary>A line without a language, and the language above it.</summary>
    (LocLanguages Above, string Code, string Text)? Stray { get; set; }

    LocLanguages Last { get; set; }

    /// <summary>One slip may have several consequences.</summary>
    bool IsTold { get; set; }

    string? this[LocLanguages language]
    {
        get => Cells[(int)language];
        set => Cells[(int)language] = value;
    }

    /// <summary>All texts of a file, as they were probably meant. What is wrong is logged.</summary>
    public static List<AuthoredText> Read(string file)
    {
        var texts = new List<AuthoredText>();
        string[]? readable = null;
        bool isBehindGap = true;
        foreach (var (index, written) in File.ReadAllLines(file).Index())
        {
            string line = written, place = $"{file}({index + 1})";
            if (line.Contains('\uFFFD'))
            {
                if (readable == null) EngineLog.Error($"{place}: A letter can't be read: the file must be saved as UTF-8");
                line = (readable ??= File.ReadAllLines(file, western))[index];
            }
            string text = line.Trim();
            if (text == "") isBehindGap = true;
            if (text == "" || text.StartsWith("//")) continue;
            int end = text.AsSpan().IndexOfAny(' ', '\t');
            var (code, behind) = end < 0 ? (text, "") : (text[..end], text[end..].Trim().Replace('\t', ' '));
            string[] ids = text.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            bool isIndented = char.IsWhiteSpace(line[0]), isLanguage = LocLanguagesInfo.WithCode(code) != null, isWellNamed = ids is [[not '#', ..]] or [[not '#', ..], ['#', ..]];
            // A long text may have been broken into two lines.
            bool isName = !isLanguage && (isIndented ? isBehindGap && isWellNamed : isBehindGap || isWellNamed);
            isBehindGap = false;
            if (isName ? isIndented : isLanguage && !isIndented) EngineLog.Error($"{place}: \"{code}\": The name of a text begins its line, and its languages are indented");
            if (isName && !isWellNamed) EngineLog.Error($"{place}: A text begins with its name, and at most \"#\" and a hash behind it");
            if (texts.Count == 0 && !isName) EngineLog.Error($"{place}: The first text lacks its name");
            if (texts.Count == 0 || isName) texts.Add(new AuthoredText(place, isName ? ids : [], new string?[LocManager.AllLocLanguages.Count]));
            if (!isName) texts[^1].Take(code, behind, place);
        }
        texts.RemoveAll(text => text.Ids.Length == 0);
        if (texts.Count == 0) EngineLog.Error($"{file}: There is no text in it");
        // Without any French, a file isn't translated yet.
        var languages = LocLanguagesInfo.EnabledLanguages.Where(language => language == LocLanguages.English || texts.Exists(text => text[language] != null)).ToArray();
        foreach (var text in texts) text.FillGaps(languages);
        return texts;
    }

    void Take(string code, string text, string place)
    {
        var language = LocLanguagesInfo.WithCode(code);
        if (language is { } known && text != "" && this[known] == null)
        {
            this[Last = known] = text;
            return;
        }
        if (language == null) Stray = (Last, code, text);
        string problem = language == null ? $"\"{code}\" is no language" : text == "" ? $"There is no text behind \"{code}\"" : $"There is \"{code}\" already. Does the next text lack its name?";
        if (!IsTold) EngineLog.Error($"{place}: {problem}");
        IsTold = true;
    }

    void FillGaps(LocLanguages[] languages)
    {
        if (Cells.OfType<string>().Select(SubstitutionsIn).Distinct().Count() > 1) EngineLog.Error($"{Place}: {Ids[0]}: Its languages don't have the same substitutions, such as [0]");
        var missing = Array.FindAll(languages, language => this[language] == null);
        // Two letters are rather a language that the game doesn't speak.
        if (Stray is { Code.Length: > 2 } stray && missing.Length == 0) this[stray.Above] += $" {stray.Code} {stray.Text}".TrimEnd();
        else if (missing.Length == 1 && Stray != null) this[missing[0]] = Stray.Value.Text;
        else if (missing.Length > 0 && !IsTold) EngineLog.Error($"{Place}: {Ids[0]}: It lacks \"{string.Join("\", \"", missing.Select(language => LocLanguagesInfo.CultureVariantIds[language]))}\"");
        this[LocLanguages.English] ??= Cells.FirstOrDefault(cell => cell != null) ?? Ids[0];
        foreach (var language in LocManager.AllLocLanguages.Except(LocLanguagesInfo.EnabledLanguages).Concat(missing)) this[language] ??= this[LocLanguages.English];
    }

    static string SubstitutionsIn(string text) => text.Contains('[') ? string.Concat(Enumerable.Range(0, 10).Where(number => text.Contains($"[{number}]"))) : "";
}
