namespace Lumavale.Localisation;

/// <summary>What the game knows of each language.</summary>
public static class LocLanguagesInfo
{
    /// <summary>None so far; labels are ready for them.</summary>
    public static readonly List<LocLanguages> RightToLeftLanguages = [];

    /// <summary>The languages that a player can see.</summary>
    public static readonly List<LocLanguages> EnabledLanguages =
        [LocLanguages.English, LocLanguages.French, LocLanguages.German, LocLanguages.Italian, LocLanguages.Spanish];

    /// <summary>The code by which fonts, authored texts and the device know the language.</summary>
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

    /// <summary>What stands between the thousands of a number.</summary>
    public static char GroupSeparator(LocLanguages language) => language switch
    {
        LocLanguages.French => '\u00A0',
        LocLanguages.German or LocLanguages.Italian or LocLanguages.Spanish => '.',
        _ => ',',
    };

    /// <summary>The language for a device set to "de", "pt-BR" or "zh-TW"; none for one that the game doesn't speak, and for Chinese without its script.</summary>
    public static LocLanguages? FromDevice(string deviceLanguage)
    {
        string[] parts = deviceLanguage.ToLowerInvariant().Split('-');
        string code = parts[0] switch
        {
            "zh" when parts.Contains("hans") || parts.Contains("cn") || parts.Contains("sg") => "zh-hans",
            "zh" when parts.Contains("hant") || parts.Contains("tw") || parts.Contains("hk") || parts.Contains("mo") => "zh-hant",
            "pt" => "pt-br",
            _ => parts[0],
        };
        return WithCode(code);
    }

    /// <summary>The language that has exactly this code.</summary>
    internal static LocLanguages? WithCode(string code)
    {
        foreach (var (language, id) in CultureVariantIds)
            if (id == code) return language;
        return null;
    }
}
