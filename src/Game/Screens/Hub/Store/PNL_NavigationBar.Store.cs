using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

// A badge invites players who have never bought anything to the store: once while they are new, and once later.
public sealed partial class PNL_NavigationBar
{
    public const string StarterPackOneNotificationSeenKey = "starterPackOneSeen", StarterPackTwoNotificationSeenKey = "starterPackTwoSeen";

    public static bool SPOneShowNotificationConditionsMet =>
        PNL_Store.CurrentSegment == StoreSegmentNames.NewPlayers && !Preferences.Has(StarterPackOneNotificationSeenKey);

    public static bool SPTwoShowNotificationConditionsMet =>
        PNL_Store.CurrentSegment == StoreSegmentNames.NonBuyers && !Preferences.Has(StarterPackTwoNotificationSeenKey);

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
