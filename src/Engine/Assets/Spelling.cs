namespace Lumavale.Engine;

/// <summary>For names that nobody has: which one was probably meant.</summary>
public static class Spelling
{
    /// <summary>
    /// The one name that differs in one place, or two of a long name; another number is another name. Between names that are equally near capitals count, then whether the letters have only changed places.
    /// What many names begin with, up to a dot, makes none of them long.
    /// </summary>
    public static string? FindMeant(string wrong, IEnumerable<string> names)
    {
        string digits = DigitsOf(wrong);
        int own = wrong.LastIndexOf('.') + 1;
        var near = names.Distinct().Where(name => Math.Abs(name.Length - wrong.Length) <= MostFor(name) && (digits == "" || digits == DigitsOf(name)))
            .Select(name => (Name: name, Distance: (Letters: Distance(name.ToUpperInvariant(), wrong.ToUpperInvariant()), Distance(name, wrong), HasOthers: !name.Order().SequenceEqual(wrong.Order()))))
            .Where(name => name.Distance.Letters <= MostFor(name.Name)).OrderBy(name => name.Distance).Take(2).ToArray();
        return near.Length == 1 || near.Length == 2 && near[0].Distance != near[1].Distance ? near[0].Name : null;

        int MostFor(string name) => (name.StartsWith(wrong[..own], StringComparison.Ordinal) ? wrong.Length - own : wrong.Length) switch { < 3 => 0, < 8 => 1, _ => 2 };
    }

    /// <summary>Ends a sentence that says that there is no such name.</summary>
    public static string Suggest(string? meant) => meant == null ? "" : $", but \"{meant}\"";

    /// <summary>Where a name stands, or else the one that was probably meant; -1 when there is none. What is wrong is told.</summary>
    internal static int Find(string name, string[] names, string problem, Action<string> tell)
    {
        if (Array.IndexOf(names, name) is >= 0 and var index) return index;
        string? meant = FindMeant(name, names);
        tell(problem + Suggest(meant));
        return Array.IndexOf(names, meant);
    }

    static string DigitsOf(string name) => string.Concat(name.Where(char.IsAsciiDigit));

    /// <summary>How many letters must be changed, added, taken away, or have changed places.</summary>
    static int Distance(string a, string b)
    {
        var table = new int[a.Length + 1, b.Length + 1];
        for (int i = 0; i <= a.Length; i++)
            for (int j = 0; j <= b.Length; j++)
            {
                if (i == 0 || j == 0)
                {
                    table[i, j] = i + j;
                    continue;
                }
                table[i, j] = Math.Min(Math.Min(table[i - 1, j], table[i, j - 1]) + 1, table[i - 1, j - 1] + (a[i - 1] == b[j - 1] ? 0 : 1));
                if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1]) table[i, j] = Math.Min(table[i, j], table[i - 2, j - 2] + 1);
            }
        return table[a.Length, b.Length];
    }
}
