namespace Lumavale.Utilities;

/// <summary>Switches its object off on some platforms. In spite of its name, it destroys nothing.</summary>
public sealed class DestroyForPlatforms : Component
{
    public PlatformFlags DestroyOnPlatforms { get; set; }

    protected override void OnEnable()
    {
        if (DestroyOnPlatforms.HasFlag(Platform.Current)) Object.SetActive(false);
    }
}
