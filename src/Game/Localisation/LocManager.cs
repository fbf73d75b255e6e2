namespace Lumavale.Localisation;

/// <summary>
/// All texts of the game: the string tables, the language that the player sees, and the fonts that a language needs. Nearly everything is static. The scene has
/// one such component, which holds the settings. Main thread only.
/// </summary>
public sealed partial class LocManager : Component
{
    static LocManager? instance;

    /// <summary>Decides which languages can be shown. Anything but <see cref="AllLanguages"/> means English.</summary>
    public enum EnglishOnlyMode
    {
        EnglishOnly,
        EnglishOnlyDuringLiveRelease,
        AllLanguages,
    }

    public sealed class LocManagerSettings
    {
        public EnglishOnlyMode EnglishOnlyMode { get; set; } = EnglishOnlyMode.AllLanguages;
    }

    public LocManagerSettings Settings { get; set; } = new();

    public static LocManager Instance
    {
        get
        {
            if (instance.Exists()) return instance;
            instance = Scenes.First<LocManager>(includeInactive: true)
                ?? throw new InvalidOperationException("LocManager has not been added to the Scene. Please add it somewhere.");
            return instance;
        }
    }

    [BeforeFirstScene]
    static void Reset()
    {
        instance = null;
        currentLanguage = null;
        allLanguageStrings = null;
        locIDsToRowIDsInterpreter = new LocIDsToRowIDsInterpreter();
        CSVPreference = LocDocs[0];
    }
}
