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

    /// <summary>Completes at once when nobody is in the store.</summary>
    public static async Task UntilOver()
    {
        await Panels.WaitPanelDisabled(UIPanelIds.StorePopup);
        await WaitForPurchase();
    }

    /// <summary>Completes when a purchase that is under way has been paid and shown.</summary>
    public static async Task WaitForPurchase()
    {
        await Panels.WaitPanelDisabled(UIPanelIds.PurchaseBlocker);
        await Panels.WaitPanelDisabled(UIPanelIds.PurchaseComplete);
    }
}
