namespace Lumavale.UI;

/// <summary>Plays the sound of a decoration that is placed. The sound depends on the material.</summary>
public sealed class AudioProperty : MomentProperty
{
    public bool TriggerHaptics { get; set; } = true;

    /// <summary>One of the names in <see cref="DecorationPlacedMaterial"/>.</summary>
    public string Material { get; set; } = DecorationPlacedMaterial.Default;

    protected override void Happen()
    {
        if (TriggerHaptics && ServiceProvider.Ready) Service.Get<HapticService>().RigidImpact();
        EventManager.Fire(this, new DecorationItemPlacedAudioEvent(Material));
    }
}
