using Lumavale.Backend;

namespace Lumavale.Screens.Level;

/// <summary>Where a popup sends the player whose coins are short.</summary>
public static class StoreVisit
{
    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>Completes when the player is back. A level that is tried out alone has no store.</summary>
    public static async Task Run()
    {
        if (!ServerService.UserLoggedIn) return;
        Panels.Show(UIPanelIds.StorePopup);
        await UntilOver();
    }

    /// <summary>Completes when a purchase that is under way has ended, too, and the player has read how. At once when nobody is in the store.</summary>
    public static async Task UntilOver()
    {
        foreach (var panel in (PanelID[])[UIPanelIds.StorePopup, UIPanelIds.PurchaseBlocker, UIPanelIds.PurchaseComplete, UIPanelIds.PurchaseCanceled])
            await Panels.WaitPanelDisabled(panel);
    }
}
