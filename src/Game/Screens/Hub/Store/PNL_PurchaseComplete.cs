using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Thanks the player for a purchase. When it closes over the hub, what was bought flies to its counters.</summary>
public sealed class PNL_PurchaseComplete : UIPanel_Validated
{
    string? bundleID;
    int previousCash;
    bool showHubAnimation;

    public required BundleItemVisual Coins { get; set; }
    public required SceneObject Bundle { get; set; }

    public void Setup(bool isCoinsOnly, string bundleID, int previousCash, bool showHubAnimation)
    {
        this.bundleID = bundleID;
        this.previousCash = previousCash;
        this.showHubAnimation = showHubAnimation;
        Bundle.SetActive(!isCoinsOnly);
        Coins.Object.SetActive(isCoinsOnly);
        if (isCoinsOnly) Coins.Show(ServerService.GetCatalogItemForce(bundleID));
    }

    protected override void OnTurnOff()
    {
        if (bundleID != null && showHubAnimation) UIPanelService.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld).ShowStoreFlyout(bundleID, previousCash);
        bundleID = null;
    }
}
