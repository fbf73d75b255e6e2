namespace Lumavale.Localisation;

/// <summary>Writes to the log and to the device's storage for this folder.</summary>
[NotPatchable]
public static class LocalisationOverrides
{
    public static class Debug
    {
        /// <summary>True when a label whose text is missing shows the reason. Otherwise it shows the English text.</summary>
        public static bool IsDevelopmentBuild { get; set; } =
#if DEBUG
            true;
#else
            false;
#endif

        public static void LogWarning(string message) => Log.LogRaw(Log.Severity.Warning, message);

        public static void LogError(string message) => Log.LogRaw(Log.Severity.Error, message);
    }

    public static class SaveSystem
    {
        public static int GetInt(string key, int fallback) => Preferences.GetInt(key, fallback);

        public static void SetInt(string key, int value) => Preferences.Set(key, value);

        public static void Save() => Preferences.Save();
    }
}
