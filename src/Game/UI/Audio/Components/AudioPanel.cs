namespace Lumavale.UI;

/// <summary>Plays a sound when the panel on its object opens, and one when it closes.</summary>
public sealed class AudioPanel : Component
{
    public enum PanelTypes { Default, Custom }

    public PanelTypes panelType;
    /// <summary>The sounds for <see cref="PanelTypes.Custom"/>.</summary>
    public SoundEvent? customPanelOpenEvent, customPanelClosedEvent;

    protected override void OnCreate()
    {
        var panel = Get<UIPanel>() ?? throw new InvalidOperationException($"Audio panel '{this}' cannot find panel component!");
        panel.OnPanelShown.Add(OnPanelOpened);
        panel.OnPanelHidden.Add(OnPanelClosed);
    }

    public void OnPanelOpened()
    {
        if (panelType == PanelTypes.Custom) Sounds.Play(customPanelOpenEvent!);
        else EventManager.Fire(this, new DefaultPanelOpenedEvent());
    }

    public void OnPanelClosed()
    {
        if (panelType == PanelTypes.Custom) Sounds.Play(customPanelClosedEvent!);
        else EventManager.Fire(this, new DefaultPanelClosedEvent());
    }
}
