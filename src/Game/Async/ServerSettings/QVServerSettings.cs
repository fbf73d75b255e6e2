namespace Lumavale.Async;

/// <summary>
/// Settings that the server can change: the authored ones count until the player has signed in, then the server's document is written
/// over them. Names are those of that document. Numbers and flags without a comment have no effect.
/// </summary>
public sealed class QVServerSettings : Asset
{
    const string Path = "framework/server-settings";

    static QVServerSettings? settings;

    public int IAPPromptFrequencyDays = 3;
    public int IAPPromptShowPastLevel = 5;
    public int MaxMatch3Level = 150;
    public bool SentryEnabled = true;

    /// <summary>True when developers get the debug tools outside debug builds, too.</summary>
    public bool DebugToolsEnabled = true;

    public bool ForceAnalyticsIsDeveloper;
    public bool SendFirebaseTestError;

    /// <summary>Changes to the prices in coins; a remote value chooses one. No price goes by it yet.</summary>
    public float[] SCPurchaseCostModifier = [];

    public AdSettings AdSettings = new();
    public NewUpdateSettings NewUpdateSettings = new();
    public OrvaneEventsSetting OrvaneEventsSetting = new();
    public PlayFabLoggingSettings PlayFabLoggingSettings = new();
    public SocialSettings SocialSettings = new();
    public ABGroupSettings aBGroupSettings = new();

    /// <summary>The folder of level maps, unless the server names another one; empty for the maps inside the game.</summary>
    public string MapFolderAddress = "";

    /// <summary>The settings, loaded when they are first used. There are always some.</summary>
    public static QVServerSettings Settings
    {
        get
        {
            if (!settings.Exists()) settings = Assets.Has<QVServerSettings>(Path) ? Assets.Load<QVServerSettings>(Path) : new QVServerSettings();
            return settings;
        }
    }

    /// <summary>True once the settings are loaded. Reading this doesn't load them.</summary>
    public static bool SettingsLoaded => settings.Exists();

    [BeforeFirstScene]
    static void Init() => settings = null;
}
