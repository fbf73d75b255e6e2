namespace Lumavale.UI;

/// <summary>Makes the panel on its object heard when it opens and closes.</summary>
public sealed class AudioPanel : Component
{
    public enum PanelTypes { Default, Custom }

    public PanelTypes panelType;
    /// <summary>For <see cref="PanelTypes.Custom"/>.</summary>
    public SoundEvent? customPanelOpenEvent, customPanelClosedEvent;

    protected override void OnCreate()
    {
        var panel = Get<UIPanel>() ?? throw new InvalidOperationException($"Audio panel '{this}' cannot find panel component!");
        panel.OnPanelShown.Add(OnPanelOpened);
        panel.OnPanelHidden.Add(OnPanelClosed);
    }

    public void OnPanelOpened()
    {
        if (panelType == PanelTypes.Default) EventManager.Fire(this, new DefaultPanelOpenedEvent());
        else if (customPanelOpenEvent != null) Sounds.Play(customPanelOpenEvent);
    }

    public void OnPanelClosed()
    {
        if (panelType == PanelTypes.Default) EventManager.Fire(this, new DefaultPanelClosedEvent());
        else if (customPanelClosedEvent != null) Sounds.Play(customPanelClosedEvent);
    }
}
