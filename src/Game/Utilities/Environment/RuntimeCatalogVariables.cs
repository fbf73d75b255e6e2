namespace Lumavale.Utilities;

/// <summary>What the addresses of downloaded content can depend on. So far they use only <see cref="Version"/>.</summary>
[NotPatchable]
public static class RuntimeCatalogVariables
{
    const string DeveloperKey = "_isDeveloper";

    public static string Version => CurrentBundleVersion.Version.ToString();

    public static int BuildVersion { get; set; } = 1;

    public static string BuildVersionStr => BuildVersion.ToString();

    /// <summary>Notes on this device that the player is a developer.</summary>
    public static void FlagAsDeveloper()
    {
        Preferences.Set(DeveloperKey, 1);
        Preferences.Save();
    }

    [BeforeFirstScene]
    static void Init() => BuildVersion = 1;
}
