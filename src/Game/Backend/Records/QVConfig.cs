namespace Lumavale.Backend;

/// <summary>The operators' switches for one version of the game.</summary>
public sealed class QVConfig
{
    public const string TitleDataKey = nameof(QVConfig);

    /// <summary>True when every player is a developer.</summary>
    public bool development;

    public bool endlessModeRequireUpdate;

    /// <summary>True when players must update the game. A document that doesn't mention this means the same.</summary>
    public bool isVersionLocked = true;

    public bool alwaysShowFullStore;
}
