using Lumavale.Backend;

namespace Lumavale.Screens.Level;

/// <summary>Leads a player with too few coins from a popup to the store.</summary>
public static class StoreVisit
{
    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>Opens the store, and completes when the player is back. In a level that is played alone there is no store.</summary>
    public static async Task Run()
    {
        if (!ServerService.UserLoggedIn) return;
        Panels.Show(UIPanelIds.StorePopup);
        await UntilOver();
    }

    /// <summary>Completes when the store is closed, any purchase has ended, and the player has closed the message about it.</summary>
    public static async Task UntilOver()
    {
        foreach (var panel in (PanelID[])[UIPanelIds.StorePopup, UIPanelIds.PurchaseBlocker, UIPanelIds.PurchaseComplete, UIPanelIds.PurchaseCanceled])
            await Panels.WaitPanelDisabled(panel);
    }
}
