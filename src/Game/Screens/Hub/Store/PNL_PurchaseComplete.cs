namespace Lumavale.Screens.Hub;

/// <summary>Thanks the player for a purchase. When it closes over the hub, what was bought flies to its counters.</summary>
public sealed class PNL_PurchaseComplete : UIPanel_Validated
{
    string? bundleID;
    int previousCash;
    bool showHubAnimation;

    public required UIImage purchaseImage;
    public required Picture coinPackSprite, bundleSprite;

    public void Setup(bool isCoinsOnly, string bundleID, int previousCash, bool showHubAnimation)
    {
        (this.bundleID, this.previousCash, this.showHubAnimation) = (bundleID, previousCash, showHubAnimation);
        purchaseImage.Picture = isCoinsOnly ? coinPackSprite : bundleSprite;
    }

    protected override void OnTurnOff()
    {
        if (bundleID != null && showHubAnimation) UIPanelService.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld).ShowStoreFlyout(bundleID, previousCash);
        bundleID = null;
    }
}
