namespace Lumavale.UI;

/// <summary>Makes the switch on its object heard and felt when the player turns it; changes by code are silent. It stands below the switch.</summary>
public sealed class AudioToggle : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (Get<UIToggle>() is not { IsUsable: true } toggle) return;
        Service.TryGet<HapticService>()?.LightImpact();
        EventManager.Fire(this, new DefaultToggledEvent(toggle.Value));
    }
}
