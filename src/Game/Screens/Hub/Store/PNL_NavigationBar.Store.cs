using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

// The store's button calls twice to who has never bought: as a new player, and once more when that time is over.
public sealed partial class PNL_NavigationBar
{
    public const string StarterPackOneNotificationSeenKey = "starterPackOneSeen", StarterPackTwoNotificationSeenKey = "starterPackTwoSeen";

    public static bool SPOneShowNotificationConditionsMet => PNL_Store.CurrentSegment == StoreSegmentNames.NewPlayers && !Preferences.Has(StarterPackOneNotificationSeenKey);

    public static bool SPTwoShowNotificationConditionsMet => PNL_Store.CurrentSegment == StoreSegmentNames.NonBuyers && !Preferences.Has(StarterPackTwoNotificationSeenKey);

    public static void MarkStarterPacksSeen()
    {
        if (SPOneShowNotificationConditionsMet) Preferences.Set(StarterPackOneNotificationSeenKey, 1);
        if (SPTwoShowNotificationConditionsMet) Preferences.Set(StarterPackTwoNotificationSeenKey, 1);
    }

    void RefreshStoreNotifier(bool isEnteringStore)
    {
        storeNotifier.SetActive(false);
        if (isEnteringStore || !ServerService.UserLoggedIn) return;
        PNL_Store.UpdateStoreSegmentDetails(justPurchased: false);
        storeNotifier.SetActive(SPOneShowNotificationConditionsMet || SPTwoShowNotificationConditionsMet);
    }
}
