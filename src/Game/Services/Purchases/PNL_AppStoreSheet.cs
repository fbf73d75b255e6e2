using Lumavale.Outside.AppStore;

namespace Lumavale.Services;

/// <summary>The local app store's question whether to buy. It opens at once, above the blocker of whoever waits for it.</summary>
public sealed class PNL_AppStoreSheet : UIPanel
{
    public static readonly PanelID Id = "AppStoreSheet";

    bool isBought;

    public required UILocLabelTextMesh Product { get; set; }
    public required UILocLabelTextMesh Price { get; set; }

    static UIPanel Blocker => UIPanelService.GetPanel(UIPanelIds.PurchaseBlocker);

    public static async Task<bool> Ask(StoreListing listing)
    {
        var sheet = (PNL_AppStoreSheet)UIPanelService.Show(Id);
        sheet.Offer(listing);
        await sheet.WaitClosed();
        return sheet.isBought;
    }

    public void Offer(StoreListing listing)
    {
        Product.Set(StoreService.NameOf(listing.Id));
        Price.SetTextDirectly(TextMarkup.Escape(listing.PriceText));
    }

    public void UI_Buy()
    {
        isBought = true;
        UI_ClosePopup_Confirm();
    }

    protected override void OnTurnOn()
    {
        isBought = false;
        ShowRing(false);
    }

    protected override void OnTurnOff() => BringBackRing().Forget(nameof(BringBackRing));

    /// <summary>After a refusal nobody waits any more, so the ring stays hidden until the blocker has closed.</summary>
    async Task BringBackRing()
    {
        if (!isBought) await Blocker.WaitClosed();
        ShowRing(true);
    }

    /// <summary>The blocker's ring says that the game is busy. While the player is asked, it isn't.</summary>
    static void ShowRing(bool isShown) => Blocker.Object.FindDeep("Ring")!.SetActive(isShown);

    [BeforeFirstScene]
    static void LendToStore()
    {
        LocalAppStore.Sheet = Ask;
        LocalAppStore.Player = () => CoreAnalyticsEvents.PlayerId;
    }
}
