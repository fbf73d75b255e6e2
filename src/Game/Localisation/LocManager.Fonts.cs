namespace Lumavale.Localisation;

/// <summary>Fonts that some languages may need in place of the labels' own. None of the game's languages does so far.</summary>
public sealed partial class LocManager
{
    /// <summary>How the letters of a label are drawn.</summary>
    public enum FontStyles
    {
        Normal,
        Stroked,
        Underlined,
    }

    /// <summary>The fonts for each kind of label, by language.</summary>
    public Dictionary<LocLanguages, Dictionary<LocalisationTextDisplayStyleTypes, LocDisplayStyleFontInfo>> Fonts { get; set; } = [];

    public LocDisplayStyleFontInfo.StandardLocFontInfo? GetTextLocDisplayStyleInfo(LocLanguages language, LocalisationTextDisplayStyleTypes style) =>
        FontInfo(language, style)?.StandardFontInfo is { Font.ResourceKey: not "" } info ? info : null;

    public LocDisplayStyleFontInfo.RichTextLocFontInfo? GetTextMeshLocDisplayStyleInfo(LocLanguages language, LocalisationTextDisplayStyleTypes style) =>
        FontInfo(language, style)?.RichTextFontInfo is { Font.ResourceKey: not "" } info ? info : null;

    /// <summary>The font for this style in the current language, or else for the default style, or else the English default.</summary>
    public LocDisplayStyleFontInfo.StandardLocFontInfo? GetTextLocDisplayStyleInfoOrDefault(LocalisationTextDisplayStyleTypes style) =>
        GetTextLocDisplayStyleInfo(CurrentLanguage, style) ?? GetTextLocDisplayStyleInfo(CurrentLanguage, LocalisationTextDisplayStyleTypes.Default)
        ?? GetTextLocDisplayStyleInfo(LocLanguages.English, LocalisationTextDisplayStyleTypes.Default);

    /// <inheritdoc cref="GetTextLocDisplayStyleInfoOrDefault"/>
    public LocDisplayStyleFontInfo.RichTextLocFontInfo? GetTextMeshLocDisplayStyleInfoOrDefault(LocalisationTextDisplayStyleTypes style) =>
        GetTextMeshLocDisplayStyleInfo(CurrentLanguage, style) ?? GetTextMeshLocDisplayStyleInfo(CurrentLanguage, LocalisationTextDisplayStyleTypes.Default)
        ?? GetTextMeshLocDisplayStyleInfo(LocLanguages.English, LocalisationTextDisplayStyleTypes.Default);

    /// <summary>All fonts and materials for the labels of a language, each only once.</summary>
    public List<LocResource> FetchLocAssetsForLanguage(LocLanguages language) =>
        [.. Fonts.GetValueOrDefault(language, []).Values.SelectMany(info => info.Resources).DistinctBy(resource => (resource.GetType(), resource.ResourceKey))];

    /// <summary>
    /// Releases the assets that only the old language needs, and loads those for the new one. A change of the language doesn't call this yet. Wait for the
    /// end before the next call.
    /// </summary>
    public async Task ResolveNewLanguageAssetsResources(LocLanguages oldLanguage, LocLanguages newLanguage)
    {
        var needed = FetchLocAssetsForLanguage(newLanguage);
        foreach (var resource in FetchLocAssetsForLanguage(oldLanguage))
            if (!needed.Exists(other => other.GetType() == resource.GetType() && other.ResourceKey == resource.ResourceKey)) resource.FreeAsset();
        foreach (var resource in needed) await resource.LoadAsset();
    }

    LocDisplayStyleFontInfo? FontInfo(LocLanguages language, LocalisationTextDisplayStyleTypes style) =>
        Fonts.GetValueOrDefault(language)?.GetValueOrDefault(style);
}
