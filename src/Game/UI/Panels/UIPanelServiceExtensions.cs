namespace Lumavale.UI;

public static class UIPanelServiceExtensions
{
    /// <summary>None where a slip bars the panel, which is logged: for what accompanies something that matters more, such as a cover or a waiting ring.</summary>
    public static IUIPanel? TryGetPanel(this IUIPanelService panelService, PanelID id)
    {
        try { return panelService.GetPanel(id); }
        catch (ContentException slip)
        {
            EngineLog.Error(slip.Message);
            return null;
        }
    }

    /// <inheritdoc cref="TryGetPanel"/>
    public static void TryShow(this IUIPanelService panelService, PanelID id)
    {
        if (panelService.TryGetPanel(id) != null) panelService.Show(id);
    }

    /// <summary>Completes when the panel is no longer active, or when the wait is cancelled.</summary>
    public static async Task WaitPanelDisabled(this UIPanelService panelService, PanelID panelId, CancellationToken cancellationToken = default)
    {
        while (panelService.PanelIsActive(panelId))
            if (await Wait.NextFrame(cancellationToken).OrCancelled()) return;
    }
}
