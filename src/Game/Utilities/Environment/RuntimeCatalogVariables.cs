namespace Lumavale.Utilities;

/// <summary>What the addresses of downloaded content can refer to.</summary>
[NotPatchable]
public static class RuntimeCatalogVariables
{
    const string DeveloperKey = "_isDeveloper";

    public static string Version => CurrentBundleVersion.Version.ToString();

    public static int BuildVersion { get; set; } = 1;

    public static string BuildVersionStr => BuildVersion.ToString();

    /// <summary>Remembered on this device from then on.</summary>
    public static void FlagAsDeveloper()
    {
        Preferences.Set(DeveloperKey, 1);
        Preferences.Save();
    }

    [BeforeFirstScene]
    static void Init() => BuildVersion = 1;
}
