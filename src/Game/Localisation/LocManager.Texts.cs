using System.Globalization;
using System.Text.RegularExpressions;

namespace Lumavale.Localisation;

/// <summary>Texts with their substitutions and colours filled in.</summary>
public sealed partial class LocManager
{
    /// <summary>The text, or a message that says why there is none.</summary>
    public static string GetTextViaLocHashID(LocStruct text) => GetTextViaLocHashID(text, CurrentLanguage);

    /// <inheritdoc cref="GetTextViaLocHashID(LocStruct)"/>
    public static string GetTextViaLocHashID(LocStruct text, LocLanguages language)
    {
        TryGetTextViaLocHashID(text, language, out string found);
        return found;
    }

    public static LocStatus TryGetTextViaLocHashID(LocStruct request, out string text) => TryGetTextViaLocHashID(request, CurrentLanguage, out text);

    /// <summary>
    /// Finds a text, fills its placeholders ("[0]") and turns its marks ("{0}gold{/}") into colours. Without success, <paramref name="text"/> is a message.
    /// </summary>
    public static LocStatus TryGetTextViaLocHashID(LocStruct request, LocLanguages language, out string text)
    {
        var status = PrivateTryGetTextViaLocHashID(request.locId!, language, out text); // null gives the empty text
        if (status != LocStatus.Success) return status;
        text = AppendSubstringToString(text, request.locSubstrings);
        if (request.highlightedTextColours is not { } colours) return status;
        for (int i = 0; i < colours.Length; i++)
            text = text.Replace($"{{{i}}}", $"<color=#{Hex(colours[i].R)}{Hex(colours[i].G)}{Hex(colours[i].B)}{Hex(colours[i].A)}>");
        text = text.Replace("{/}", "</color>");
        return status;

        static string Hex(float part) => $"{(int)MathF.Ceiling(part * 255):X2}";
    }

    /// <summary>Replaces "[0]", "[1]" ... by the substitutions, in this order. A placeholder stays when its substitution is empty.</summary>
    public static string AppendSubstringToString(string text, IReadOnlyList<LocSubstring?>? substitutions)
    {
        for (int i = 0; i < substitutions?.Count; i++)
            if (substitutions[i]?.SubString is { Length: > 0 } substitution) text = text.Replace($"[{i}]", substitution);
        return text;
    }

    /// <summary>Formats a number for the player's language: "12,500", "12.500", "12 500".</summary>
    public static string FormatNumber(long number) =>
        number.ToString("N0", CultureInfo.InvariantCulture).Replace(',', LocLanguagesInfo.GroupSeparator(CurrentLanguage));

    /// <summary>Makes the id of a text from any words: "2 Lives left!" becomes "_Lives_left_".</summary>
    public static LocID GetLocIdWithIdAsString(string? id)
    {
        if (string.IsNullOrEmpty(id)) LocalisationOverrides.Debug.LogError("Cannot get a LocId with a null or empty string.");
        return new LocID(SanitiseLocId(id ?? ""));
    }

    /// <summary>Replaces everything but letters, digits and underscores by underscores, and removes digits at the beginning.</summary>
    public static string SanitiseLocId(string id) => Regex.Replace(Regex.Replace(id, @"\W", "_"), @"^\d+", "");
}
