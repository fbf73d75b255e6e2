namespace Lumavale.Async;

/// <summary>
/// Settings that the server can change: the authored ones count until the player has signed in, then the server's document is written
/// over them. Names are those of that document.
/// </summary>
public sealed class QVServerSettings : Asset
{
    const string Path = "framework/server-settings";

    static QVServerSettings? settings;

    public int IAPPromptFrequencyDays = 3;
    public int IAPPromptShowPastLevel = 5;
    public int MaxMatch3Level = 150;
    public bool SentryEnabled = true;

    /// <summary>Players who are developers get the debug tools outside debug builds too.</summary>
    public bool DebugToolsEnabled = true;

    public bool ForceAnalyticsIsDeveloper;
    public bool SendFirebaseTestError;

    /// <summary>One of these changes the prices in coins; a remote value chooses which.</summary>
    public float[] SCPurchaseCostModifier = [];

    public AdSettings AdSettings = new();
    public NewUpdateSettings NewUpdateSettings = new();
    public OrvaneEventsSetting OrvaneEventsSetting = new();
    public PlayFabLoggingSettings PlayFabLoggingSettings = new();
    public SocialSettings SocialSettings = new();
    public ABGroupSettings aBGroupSettings = new();

    /// <summary>Where uploaded level maps lie, unless the server names another place.</summary>
    public string MapFolderAddress = "";

    /// <summary>Loads the settings when they are first asked for; there are always some.</summary>
    public static QVServerSettings Settings
    {
        get
        {
            if (!settings.Exists()) settings = Assets.Has<QVServerSettings>(Path) ? Assets.Load<QVServerSettings>(Path) : new QVServerSettings();
            return settings;
        }
    }

    /// <summary>For those who must not cause the loading.</summary>
    public static bool SettingsLoaded => settings.Exists();

    [BeforeFirstScene]
    static void Init() => settings = null;
}
