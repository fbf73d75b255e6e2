namespace Lumavale.Services;

public sealed class AdTypeSettings
{
    public AdType AdType { get; set; }

    /// <summary>In seconds, from the end of the last advert of this type.</summary>
    public float Cooldown { get; set; }

    public bool LoadOnStart { get; set; } = true;

    public bool ReloadOnClose { get; set; } = true;

    /// <summary>The types whose cooldown begins anew when an advert of this one closes.</summary>
    public AdType AdTypeCooldownResets { get; set; }
}
