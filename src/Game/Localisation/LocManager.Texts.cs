using System.Globalization;
using System.Text.RegularExpressions;

namespace Lumavale.Localisation;

/// <summary>Finished texts, with their substitutions and colours.</summary>
public sealed partial class LocManager
{
    /// <summary>The text in the current language, or a message that says why there is none.</summary>
    public static string GetTextViaLocHashID(LocStruct text) => GetTextViaLocHashID(text, CurrentLanguage);

    /// <inheritdoc cref="GetTextViaLocHashID(LocStruct)"/>
    public static string GetTextViaLocHashID(LocStruct text, LocLanguages language)
    {
        TryGetTextViaLocHashID(text, language, out string found);
        return found;
    }

    public static LocStatus TryGetTextViaLocHashID(LocStruct request, out string text) => TryGetTextViaLocHashID(request, CurrentLanguage, out text);

    /// <summary>Looks a text up, fills its placeholders ("[0]") and turns its marks ("{0}gold{/}") into colours. Without a success, the text is a message.</summary>
    public static LocStatus TryGetTextViaLocHashID(LocStruct request, LocLanguages language, out string text)
    {
        var status = PrivateTryGetTextViaLocHashID(request.locId!, language, out text);
        if (status != LocStatus.Success) return status;
        text = AppendSubstringToString(text, request.locSubstrings);
        if (request.highlightedTextColours is not { } colours) return status;
        for (int i = 0; i < colours.Length; i++) text = text.Replace($"{{{i}}}", $"<color=#{Hex(colours[i].R)}{Hex(colours[i].G)}{Hex(colours[i].B)}{Hex(colours[i].A)}>");
        text = text.Replace("{/}", "</color>");
        return status;

        static string Hex(float part) => $"{(int)MathF.Ceiling(part * 255):X2}";
    }

    /// <summary>Fills "[0]", "[1]" ... one after the other; a placeholder whose substitution is empty stays.</summary>
    public static string AppendSubstringToString(string text, IReadOnlyList<LocSubstring?>? substitutions)
    {
        for (int i = 0; i < substitutions?.Count; i++)
            if (substitutions[i]?.SubString is { Length: > 0 } substitution) text = text.Replace($"[{i}]", substitution);
        return text;
    }

    /// <summary>A number as the player's language writes it: "12,500", "12.500", "12 500".</summary>
    public static string FormatNumber(long number) => number.ToString("N0", CultureInfo.InvariantCulture).Replace(',', LocLanguagesInfo.GroupSeparator(CurrentLanguage));

    /// <summary>The text whose id is made from any words: "2 Lives left!" is "_Lives_left_".</summary>
    public static LocID GetLocIdWithIdAsString(string? id)
    {
        if (string.IsNullOrEmpty(id)) LocalisationOverrides.Debug.LogError("Cannot get a LocId with a null or empty string.");
        return new LocID(SanitiseLocId(id ?? ""));
    }

    /// <summary>Letters, digits and underscores only, and no digit at the beginning.</summary>
    public static string SanitiseLocId(string id) => Regex.Replace(Regex.Replace(id, @"\W", "_"), @"^\d+", "");
}
