namespace Lumavale.Localisation;

/// <summary>The only ways from the texts to the log and to what is stored on the device.</summary>
[NotPatchable]
public static class LocalisationOverrides
{
    public static class Debug
    {
        /// <summary>A label without a text shows the reason, where a player would see English.</summary>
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
