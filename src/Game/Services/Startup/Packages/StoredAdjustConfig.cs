namespace Lumavale.Services;

[NotPatchable]
public sealed class StoredAdjustConfig : Asset
{
    public string AppToken { get; set; } = "";

    /// <summary>True when the attribution library starts by itself, so that the launcher must not start it.</summary>
    public bool AutoStart { get; set; }

    public static StoredAdjustConfig CreateNew(string appToken) => new() { AppToken = appToken };

    public void UpdateDetails(string appToken, bool autoStart) => (AppToken, AutoStart) = (appToken, autoStart);
}
