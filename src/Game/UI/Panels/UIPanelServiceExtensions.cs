namespace Lumavale.UI;

public static class UIPanelServiceExtensions
{
    /// <summary>Completes when the panel is no longer active, or when the wait is cancelled.</summary>
    public static async Task WaitPanelDisabled(this UIPanelService panelService, PanelID panelId, CancellationToken cancellationToken = default)
    {
        while (panelService.PanelIsActive(panelId))
            if (await Wait.NextFrame(cancellationToken).OrCancelled()) return;
    }
}
