namespace Lumavale.UI;

/// <summary>Leads to other panels. Buttons call its methods.</summary>
public sealed class UIPanelNavigation : Component
{
    /// <summary>True when navigation can return to the panels that are shown now.</summary>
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
