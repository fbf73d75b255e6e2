using System.Text.RegularExpressions;

namespace Lumavale.Screens.Hub;

/// <summary>Finds rude words in a name, in any case, and with digits in place of letters.</summary>
public sealed class ProfanityFilter : Asset
{
    const string Digits = "013457", Letters = "oieast";

    /// <summary>Words that count anywhere in a name.</summary>
    public string[] Anywhere { get; set; } = [];

    /// <summary>Words that are also part of decent names. They count only as a word of their own, as in "BigWord7".</summary>
    public string[] Alone { get; set; } = [];

    public bool Finds(string name)
    {
        string plain = string.Concat(name.ToLowerInvariant().Select(AsLetter));
        var words = Regex.Matches(name, "[A-Z]?[a-z]+|[A-Z]+(?![a-z])").Select(word => word.Value.ToLowerInvariant()).Append(plain);
        return Anywhere.Any(plain.Contains) || Alone.Intersect(words).Any();
    }

    static char AsLetter(char sign)
    {
        int place = Digits.IndexOf(sign);
        return place >= 0 ? Letters[place] : sign;
    }
}
