using System.Text.RegularExpressions;

namespace Lumavale.Outside;

public static partial class JsonText
{
    /// <summary>
    /// Replaces each half emoji by the sign for an unknown letter. Texts that were cut to a length may end in one, and a single one makes the whole document
    /// unreadable.
    /// </summary>
    public static string WithoutHalfLetters(string json)
    {
        if (!json.Contains(@"\ud", StringComparison.OrdinalIgnoreCase)) return json;
        return Escape().Replace(json, escape => escape.Groups["half"].Success ? @"\ufffd" : escape.Value);
    }

    /// <summary>Also matches whole letters and all other escapes, so that the group "half" finds nothing but halves.</summary>
    [GeneratedRegex(@"\\u[dD][89abAB]..\\u[dD][c-fC-F]..|(?<half>\\u[dD][89a-fA-F]..)|\\.")]
    private static partial Regex Escape();
}
