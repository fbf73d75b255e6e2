/*
 * Holds the settings with which QonversionStartup starts the subscription library. An unset
 * LaunchMode is Analytics, the first value of its enum.
 */
namespace Lumavale.Services;

[NotPatchable]
public sealed class StoredQonversionConfig : Asset
{
    public string ProjectKey { get; set; } = "";

    public LaunchMode LaunchMode { get; set; }

    public bool KidsModeDefault { get; set; }

    public static StoredQonversionConfig CreateNew(string projectKey, LaunchMode launchMode, bool enableKidsMode) =>
        new() { ProjectKey = projectKey, LaunchMode = launchMode, KidsModeDefault = enableKidsMode };
}
