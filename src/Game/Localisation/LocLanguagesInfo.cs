namespace Lumavale.Localisation;

/// <summary>Facts about each language.</summary>
public static class LocLanguagesInfo
{
    /// <summary>Empty so far. Labels can already show such languages.</summary>
    public static readonly List<LocLanguages> RightToLeftLanguages = [];

    /// <summary>The languages that a player can see.</summary>
    public static readonly List<LocLanguages> EnabledLanguages =
        [LocLanguages.English, LocLanguages.French, LocLanguages.German, LocLanguages.Italian, LocLanguages.Spanish];

    /// <summary>The code of each language in authored texts, in the device's settings and for fonts.</summary>
    public static readonly IReadOnlyDictionary<LocLanguages, string> CultureVariantIds = new Dictionary<LocLanguages, string>
    {
        [LocLanguages.English] = "en",
        [LocLanguages.Brazilian_Portuguese] = "pt-br",
        [LocLanguages.Chinese_Simplified] = "zh-hans",
        [LocLanguages.Chinese_Traditional] = "zh-hant",
        [LocLanguages.French] = "fr",
        [LocLanguages.German] = "de",
        [LocLanguages.Italian] = "it",
        [LocLanguages.Japanese] = "ja",
        [LocLanguages.Korean] = "ko",
        [LocLanguages.Spanish] = "es",
    };

    /// <summary>The character between the thousands of a number.</summary>
    public static char GroupSeparator(LocLanguages language) => language switch
    {
        LocLanguages.French => '\u00A0',
        LocLanguages.German or LocLanguages.Italian or LocLanguages.Spanish => '.',
        _ => ',',
    };

    /// <summary>
    /// The game's language for a device that is set to "de", "pt-BR" or "zh-TW". Null when the game doesn't have it, and for Chinese when the script isn't
    /// known.
    /// </summary>
    public static LocLanguages? FromDevice(string deviceLanguage)
    {
        string[] parts = deviceLanguage.ToLowerInvariant().Split('-');
        string code = parts[0] switch
        {
            "zh" when HasAny("hans", "cn", "sg") => "zh-hans",
            "zh" when HasAny("hant", "tw", "hk", "mo") => "zh-hant",
            "pt" => "pt-br",
            _ => parts[0],
        };
        return WithCode(code);

        bool HasAny(params string[] wanted) => parts.Intersect(wanted).Any();
    }

    /// <summary>The language with exactly this code, or null.</summary>
    internal static LocLanguages? WithCode(string code)
    {
        foreach (var (language, id) in CultureVariantIds)
            if (id == code) return language;
        return null;
    }
}
