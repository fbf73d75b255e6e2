using System.Text.RegularExpressions;

namespace Lumavale.Outside;

public static partial class JsonText
{
    /// <summary>
    /// A text that was cut by its length may end in half an emoji. No reader takes that for a text, and one such place would spoil the whole
    /// document: it becomes the sign for a letter that is unknown.
    /// </summary>
    public static string WithoutHalfLetters(string json) => !json.Contains(@"\ud", StringComparison.OrdinalIgnoreCase) ? json
        : Escape().Replace(json, escape => escape.Groups["half"].Success ? @"\ufffd" : escape.Value);

    /// <summary>Takes whole letters and all other escapes first, so that only a half one is left for its group.</summary>
    [GeneratedRegex(@"\\u[dD][89abAB]..\\u[dD][c-fC-F]..|(?<half>\\u[dD][89a-fA-F]..)|\\.")]
    private static partial Regex Escape();
}
