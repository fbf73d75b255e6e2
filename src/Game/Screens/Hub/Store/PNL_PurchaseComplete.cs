using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Thanks the player for a purchase. When it closes over the hub, what was bought flies to its counters.</summary>
public sealed class PNL_PurchaseComplete : UIPanel_Validated
{
    string? bundleID;
    int previousCash;
    bool showHubAnimation;

    public required BundleItemVisual coins;
    public required SceneObject bundle;

    public void Setup(bool isCoinsOnly, string bundleID, int previousCash, bool showHubAnimation)
    {
        (this.bundleID, this.previousCash, this.showHubAnimation) = (bundleID, previousCash, showHubAnimation);
        bundle.SetActive(!isCoinsOnly);
        coins.Object.SetActive(isCoinsOnly);
        if (isCoinsOnly) coins.Show(ServerService.GetCatalogItemForce(bundleID));
    }

    protected override void OnTurnOff()
    {
        if (bundleID != null && showHubAnimation) UIPanelService.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld).ShowStoreFlyout(bundleID, previousCash);
        bundleID = null;
    }
}
