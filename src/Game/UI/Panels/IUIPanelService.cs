namespace Lumavale.UI;

/// <summary>Shows and hides panels by their ids.</summary>
public interface IUIPanelService : IService
{
    IUIPanel Show(PanelID panel, bool pushNavigationState = false);

    IUIPanel? Hide(PanelID panel, string closeResult = "Cancel");

    void HideAll();

    /// <summary>The panel with this id, loaded if need be. Throws when there is none.</summary>
    IUIPanel GetPanel(PanelID panel);
}
