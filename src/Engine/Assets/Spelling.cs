namespace Lumavale.Engine;

/// <summary>For names that nobody has: which one was probably meant.</summary>
static class Spelling
{
    /// <summary>The one name that differs in no more than two letters, of which short ones have too few.</summary>
    public static string? FindMeant(string wrong, IEnumerable<string> names)
    {
        var near = names.Distinct().Where(name => Math.Min(name.Length, wrong.Length) > 3 && DigitsOf(name) == DigitsOf(wrong))
            .Select(name => (Name: name, Distance: Distance(name.ToUpperInvariant(), wrong.ToUpperInvariant())))
            .Where(name => name.Distance <= 2).OrderBy(name => name.Distance).Take(2).ToArray();
        return near.Length == 1 || near.Length == 2 && near[0].Distance < near[1].Distance ? near[0].Name : null;
    }

    static string DigitsOf(string name) => string.Concat(name.Where(char.IsAsciiDigit));

    /// <summary>How many letters must be changed, added or taken away.</summary>
    static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0]++;
            for (int j = 1; j <= b.Length; j++)
                (row[j], diagonal) = (Math.Min(Math.Min(row[j], row[j - 1]) + 1, diagonal + (a[i - 1] == b[j - 1] ? 0 : 1)), row[j]);
        }
        return row[^1];
    }
}
