using Lumavale.Hub;
using Lumavale.Services;

namespace Lumavale.Store;

/// <summary>A player in the hub who answers the app store and watches clips.</summary>
public abstract class StoreGameTest : HubGameTest
{
    protected static StoreService Store => Service.Get<StoreService>();

    protected static AdService Ads => Service.Get<AdService>();

    internal static void AnswerSheet(bool buys = true)
    {
        StepUntilOpen(PNL_AppStoreSheet.Id);
        Touch(PNL_AppStoreSheet.Id, buys ? "Pay" : "Cancel");
    }

    /// <summary>The clip lasts eight seconds.</summary>
    internal static void WatchClip(int seconds = 8)
    {
        StepUntilOpen(PNL_Advert.Id);
        Step(seconds * 60);
        Touch(PNL_Advert.Id, "Close");
        Step(45);
    }
}
