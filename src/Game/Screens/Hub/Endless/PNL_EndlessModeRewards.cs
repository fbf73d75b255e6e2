using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Shows a granted prize by the first thing in it. When the popup closes, the whole prize flies into the hub.</summary>
public sealed class PNL_EndlessModeRewards : UIPanel_Validated
{
    const string Coins = VirtualCurrencyNames.Cash;
    /// <summary>The index of the third place's heap of coins. Later places show it, too, as a heap chosen by its amount could outshine the winner's.</summary>
    const int LastHeap = 2;

    public required UI_RewardFlyout rewardVisualSetUp;

    string rewardID = "";

    /// <summary>
    /// The prize that was granted to the signed-in player and not shown yet; "" for none. It is stored, as the game may be closed during the claim.
    /// </summary>
    public static string Unseen
    {
        get => ServerService.User.ReadNote("EndlessPrize");
        set => ServerService.User.WriteNote("EndlessPrize", value);
    }

    public static Task Present(string packId)
    {
        var popup = UIPanelService.GetPanel<PNL_EndlessModeRewards>(UIPanelIds.EndlessModeRewards);
        popup.SetRewardItemID(packId);
        return popup.ShowPopupAsync();
    }

    public void SetRewardItemID(string itemID) => rewardID = itemID;

    /// <summary>The amounts in a pack: coins first, then each booster by its id. Timed boosters count in hours.</summary>
    public static OrderedDictionary<string, int> GetRewardItemsInfo(string packId)
    {
        var pack = ServerService.GetCatalogItemForce(packId);
        var contents = new OrderedDictionary<string, int>();
        int coins = pack.BundleCurrencies.FirstOrDefault(currency => currency.Id == Coins).Quantity;
        if (coins > 0) contents[Coins] = coins;
        bool isSingleItem = pack.BundleItems.Count + pack.BundleCurrencies.Count == 0;
        foreach (var (id, quantity) in isSingleItem ? [new BundledItem(packId, 1)] : pack.BundleItems)
        {
            var item = ServerService.GetCatalogItemForce(id);
            if (item is { UsagePeriodGroup: { Length: > 0 } group, UsagePeriod: { } period })
                Add(Match3BoosterService.GetUnlimitedBoosterID(group), (int)period.TotalHours * quantity);
            else if (item.ItemClass == "booster") Add(Match3BoosterService.GetBoosterItemType(id), quantity);
            else EngineLog.Error("Non-Timed Item is not classed as a Booster Item: " + id);
        }
        return contents.Count > 0 ? contents
            : throw new InvalidOperationException($"PNL_EndlessModeRewards: Could not ascertain the rewards to provide from Reward ID [{packId}]");

        void Add(string key, int amount) => contents[key] = contents.GetValueOrDefault(key) + amount;
    }

    public static void ShowFirstOf(string packId, int placement, UI_RewardFlyout look)
    {
        var (key, amount) = GetRewardItemsInfo(packId).GetAt(0);
        if (key != Coins) look.SetUpAmount(key, amount);
        else look.SetUpLeaderboardCoins(amount, Math.Min(placement, LastHeap));
    }

    protected override void OnTurnOn()
    {
        Unseen = "";
        ShowFirstOf(rewardID, Service.Get<EndlessModeService>().LeaderboardPlacement, rewardVisualSetUp);
    }

    protected override void OnTurnOff()
    {
        if (!FSM_HubWorld.InHub) return;
        int previousCash = ServerService.User.Currency.Coins - GetRewardItemsInfo(rewardID).GetValueOrDefault(Coins);
        UIPanelService.Show(UIPanelIds.Currency);
        HubWorldFlyouts.Instance.ShowBundle(rewardID, previousCash).Forget(Name);
    }
}
