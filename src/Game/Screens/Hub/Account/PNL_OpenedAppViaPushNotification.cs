using Lumavale.Backend;
using Lumavale.Meta;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Screens.Hub;

/// <summary>The gift for opening the game from a notification; one for each opening. A tap anywhere claims it.</summary>
public sealed class PNL_OpenedAppViaPushNotification : UIPanel_Validated
{
    const int MostLargeItems = 3;

    /// <summary>The possible gifts for each kind of notification; one of them is picked at random.</summary>
    public required Dictionary<string, RewardsPackage[]> rewardsPackagesDict;
    public required UI_RewardFlyout ItemTemplate { get; set; }
    public required SceneObject individualItemsLayoutHierarchy, groupedItemsLayoutHierarchy;

    /// <summary>A session begins with each notification that opens the game.</summary>
    internal bool hasBeenRewardedThisSession;

    readonly List<SceneObject> items = [];
    RewardsPackage? selectedRewards;
    /// <summary>The kind of the opened notification. It is kept here because the service forgets it when the window gets the focus again.</summary>
    string notificationId = "";
    bool isAwaitingClaim;

    public static PNL_OpenedAppViaPushNotification Instance =>
        UIPanelService.GetPanel<PNL_OpenedAppViaPushNotification>(UIPanelIds.GameOpenedViaPushNotification);

    /// <summary>Shows the gift if one is due; returns false if none is.</summary>
    public static bool TryShowPanel()
    {
        string kind = Service.Get<PushNotificationService>().OpenedPushNotificationID;
        if (kind == "" || ServerService.User.IsNewUser || Instance.hasBeenRewardedThisSession) return false;
        if (UIPanelService.ActivePanels.Contains(Instance.PanelId)) return true;
        var packages = Array.FindAll(Instance.rewardsPackagesDict.GetValueOrDefault(kind) ?? [], package => package.rewardBundleId != "");
        if (packages.Length == 0) return false;
        Instance.SetGift(kind, Chance.Pick(packages));
        UIPanelService.Show(Instance.PanelId);
        return true;
    }

    public void SetGift(string kind, RewardsPackage package) => (notificationId, selectedRewards) = (kind, package);

    /// <summary>A gift that could not be granted is offered again.</summary>
    public async Task UI_Claim()
    {
        if (!isAwaitingClaim) return;
        isAwaitingClaim = false;
        var user = ServerService.User;
        string bundle = selectedRewards!.rewardBundleId;
        int previousCash = user.Currency.Coins;
        using var counters = PNL_Currency.HoldCounters();
        var granted = await AsyncCall.TrySaveProgress(
            () => user.GrantItemDirectlyAsync(ServerService.GetCatalogItemForce(bundle)), AsyncCall.LoadingScreenType.PurchaseBlocker, rethrowException: false);
        if (!granted.Successful)
        {
            await AsyncCall.ShowErrorPopup(new LocID("Hub_Failed"));
            UI_ClosePopup_Cancel();
            return;
        }
        hasBeenRewardedThisSession = true;
        HubWorldFlyouts.Instance.ShowBundle(bundle, previousCash).Forget(Name);
        if (Service.TryGet<IQVAnalyticsService>() is { } analytics)
            analytics.RecordTransaction(
                "notification", notificationId, isSink: false, TransactionKind.TRADE, analytics.ProductFromItemId(bundle, "bundle"), new());
        UI_ClosePopup_Confirm();
    }

    protected override void OnTurnOn()
    {
        isAwaitingClaim = true;
        items.ForEach(item => item.Destroy());
        items.Clear();
        var amounts = selectedRewards!.currencyRewardsInfoDict.Where(reward => reward.Value.amount > 0).ToList();
        var times = selectedRewards.timedRewardsInfoDict.Where(reward => reward.Value.mins > 0).ToList();
        var layout = amounts.Count + times.Count > MostLargeItems ? groupedItemsLayoutHierarchy : individualItemsLayoutHierarchy;
        foreach (var (id, reward) in amounts) Add().SetUpAmount(id, reward.amount);
        foreach (var (id, reward) in times) Add().SetUpTimed(id, TimedInfo.FromMinutes(reward.mins));

        UI_RewardFlyout Add()
        {
            items.Add(ItemTemplate.Object.Instantiate(layout));
            return items[^1].Get<UI_RewardFlyout>()!;
        }
    }
}
