namespace Lumavale.UI;

/// <summary>Leads to other panels; its methods are what buttons call.</summary>
public sealed class UIPanelNavigation : Component
{
    /// <summary>Navigation can come back to what is shown then.</summary>
    public bool pushNavigationState = true;
    public PanelID panelToSwitchTo = "";
    public List<PanelID> panelsToShow = [];
    public List<PanelID> panelsToHide = [];

    static UIPanelService Panels => Service.Get<UIPanelService>();

    public void SwitchPanels() => Panels.ShowOnly(panelToSwitchTo, pushNavigationState);

    public void TransitionMultiple() => Panels.TransitionMultiple(panelsToShow, panelsToHide, pushNavigationState);

    public void NavigateBack() => Panels.NavigateBack();

    public void NavigateBackTo(string panelId) => Panels.NavigateBackTo(new PanelID(panelId));
}
