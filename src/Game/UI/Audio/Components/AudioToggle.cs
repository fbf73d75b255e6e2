namespace Lumavale.UI;

/// <summary>
/// Plays a sound and a short vibration when the player turns the switch on its object. Changes by code are silent. It must be written after the
/// <see cref="UIToggle"/>, to see the new value.
/// </summary>
public sealed class AudioToggle : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (Get<UIToggle>() is not { IsUsable: true } toggle) return;
        Service.TryGet<HapticService>()?.LightImpact();
        EventManager.Fire(this, new DefaultToggledEvent(toggle.Value));
    }
}
