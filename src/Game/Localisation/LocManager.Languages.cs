namespace Lumavale.Localisation;

/// <summary>The language that the player sees.</summary>
public sealed partial class LocManager
{
    public const string SelectedLanguagePlayerPrefKey = "CurrentLanguage";

    static LocLanguages? currentLanguage;

    public static readonly IReadOnlyList<LocLanguages> AllLocLanguages = Enum.GetValues<LocLanguages>();

    /// <summary>The player's choice, or at the first start the device's language. Setting it remembers it; use <see cref="SetLanguage"/> to show it.</summary>
    public static LocLanguages CurrentLanguage
    {
        get
        {
            if (currentLanguage is { } held) return held;
            var stored = (LocLanguages)LocalisationOverrides.SaveSystem.GetInt(SelectedLanguagePlayerPrefKey, -1);
            bool isLanguage = Enum.IsDefined(stored);
            currentLanguage = isLanguage ? stored : GetInstalledLanguage();
            if (!isLanguage) StoreLanguage();
            return currentLanguage.Value;
        }
        set
        {
            bool hasChanged = currentLanguage != null && currentLanguage != value;
            currentLanguage = value;
            if (hasChanged) StoreLanguage();
        }
    }

    public static string CurrentLanguageCultureID => LocLanguagesInfo.CultureVariantIds.GetValueOrDefault(CurrentLanguage, "en");

    public static LocLanguages GetInstalledLanguage() => LocLanguagesInfo.FromDevice(Device.Language) ?? LocLanguages.English;

    /// <summary>Shows the game in this language, or in English where it may not be shown. Every label changes at once.</summary>
    public static void SetLanguage(LocLanguages language)
    {
        if (Instance.Settings.EnglishOnlyMode != EnglishOnlyMode.AllLanguages || !LocLanguagesInfo.EnabledLanguages.Contains(language)) language = LocLanguages.English;
        MachineFonts.Language = LocLanguagesInfo.CultureVariantIds[language];
        CurrentLanguage = language;
        RefreshAllLocalizedText();
    }

    /// <summary>Also labels that are switched off, so that they are right when they come on.</summary>
    public static void RefreshAllLocalizedText()
    {
        foreach (var root in Scenes.Roots.ToArray())
            foreach (var label in root.GetAllBelow<UILocLabelBase>(includeInactive: true)) label.Refresh();
    }

    public static bool IsLanguageRightToLeft() => IsLanguageRightToLeft(CurrentLanguage);

    public static bool IsLanguageRightToLeft(LocLanguages language) => LocLanguagesInfo.RightToLeftLanguages.Contains(language);

    static void StoreLanguage()
    {
        LocalisationOverrides.SaveSystem.SetInt(SelectedLanguagePlayerPrefKey, (int)currentLanguage!.Value);
        LocalisationOverrides.SaveSystem.Save();
    }
}
