namespace Lumavale.UI;

/// <summary>Shows and hides panels by their ids.</summary>
public interface IUIPanelService : IService
{
    IUIPanel Show(PanelID panel, bool pushNavigationState = false);

    IUIPanel? Hide(PanelID panel, string closeResult = "Cancel");

    void HideAll();

    /// <summary>Loads the panel when that is needed; fails when there is none with this id.</summary>
    IUIPanel GetPanel(PanelID panel);
}
