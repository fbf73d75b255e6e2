namespace Lumavale.UI;

/// <summary>Announces that something was placed, so that it sounds like what it is made of.</summary>
public sealed class AudioProperty : MomentProperty
{
    public bool TriggerHaptics { get; set; } = true;

    /// <summary>A name of <see cref="DecorationPlacedMaterial"/>.</summary>
    public string Material { get; set; } = DecorationPlacedMaterial.Default;

    protected override void Happen()
    {
        if (TriggerHaptics && ServiceProvider.Ready) Service.Get<HapticService>().RigidImpact();
        EventManager.Fire(this, new DecorationItemPlacedAudioEvent(Material));
    }
}
