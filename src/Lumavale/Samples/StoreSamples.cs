using Lumavale.Outside.AppStore;
using Lumavale.Screens.Hub;
using Lumavale.Services;

namespace Lumavale.Samples;

static class StoreSamples
{
    [Sample("Store"), Sample("StorePopup")]
    static void Short(PNL_Store panel) { }

    [Sample("Store")]
    static void Full(PNL_Store panel) => panel.OnPopupShown(_ => panel.UI_ShowMore());

    [Sample("AppStoreSheet")]
    static void Bundle(PNL_AppStoreSheet panel) => panel.Offer(new StoreListing("qv_starter_pack_1_new", "", "", "USD", 99.99m, "$99.99"));

    [Sample("PurchaseComplete")]
    static void Gift(PNL_PurchaseComplete panel) => panel.Setup(isCoinsOnly: false, "qv_bundle_1", previousCash: 0, showHubAnimation: false);

    [Sample("PurchaseComplete")]
    static void Coins(PNL_PurchaseComplete panel) => panel.Setup(isCoinsOnly: true, "qv_coins_pack_1", previousCash: 0, showHubAnimation: false);
}
