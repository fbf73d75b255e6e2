namespace Lumavale.Backend;

/// <summary>The operators' switches for one version of the game. Without them the version counts as outdated.</summary>
public sealed class QVConfig
{
    public const string TitleDataKey = nameof(QVConfig);

    /// <summary>True when every player is a developer.</summary>
    public bool development;

    public bool endlessModeRequireUpdate;
    public bool isVersionLocked = true;
    public bool alwaysShowFullStore;
}
