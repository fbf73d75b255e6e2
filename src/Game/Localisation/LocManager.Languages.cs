namespace Lumavale.Localisation;

/// <summary>The language that the player sees.</summary>
public sealed partial class LocManager
{
    public const string SelectedLanguagePlayerPrefKey = "CurrentLanguage";

    static LocLanguages? currentLanguage;

    public static readonly IReadOnlyList<LocLanguages> AllLocLanguages = Enum.GetValues<LocLanguages>();

    /// <summary>
    /// The player's choice, or the device's language at the first start. Setting it only stores the choice; <see cref="SetLanguage"/> also changes the texts.
    /// </summary>
    public static LocLanguages CurrentLanguage
    {
        get
        {
            if (currentLanguage is { } known) return known;
            var stored = (LocLanguages)LocalisationOverrides.SaveSystem.GetInt(SelectedLanguagePlayerPrefKey, -1);
            bool isLanguage = Enum.IsDefined(stored);
            currentLanguage = isLanguage ? stored : GetInstalledLanguage();
            if (!isLanguage) StoreLanguage();
            return currentLanguage.Value;
        }
        set
        {
            // A language that is set before the first read is not the player's choice.
            bool hasChanged = currentLanguage != null && currentLanguage != value;
            currentLanguage = value;
            if (hasChanged) StoreLanguage();
        }
    }

    public static string CurrentLanguageCultureID => LocLanguagesInfo.CultureVariantIds.GetValueOrDefault(CurrentLanguage, "en");

    public static LocLanguages GetInstalledLanguage() => LocLanguagesInfo.FromDevice(Device.Language) ?? LocLanguages.English;

    /// <summary>Changes all labels to this language, or to English if players can't choose the language.</summary>
    public static void SetLanguage(LocLanguages language)
    {
        if (Instance.Settings.EnglishOnlyMode != EnglishOnlyMode.AllLanguages || !LocLanguagesInfo.EnabledLanguages.Contains(language))
            language = LocLanguages.English;
        MachineFonts.Language = LocLanguagesInfo.CultureVariantIds[language];
        CurrentLanguage = language;
        RefreshAllLocalizedText();
    }

    /// <summary>Refreshes all labels, also those that are switched off, so that they are right when they appear.</summary>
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
