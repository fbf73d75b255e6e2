namespace Lumavale.Utilities;

/// <summary>Hides its object on some platforms.</summary>
public sealed class DestroyForPlatforms : Component
{
    public PlatformFlags DestroyOnPlatforms { get; set; }

    protected override void OnEnable()
    {
        if (DestroyOnPlatforms.HasFlag(Platform.Current)) Object.SetActive(false);
    }
}
