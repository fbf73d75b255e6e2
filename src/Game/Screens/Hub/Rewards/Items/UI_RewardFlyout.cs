using Lumavale.Backend;
using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>
/// Shows one reward of any kind: at rest as a preview, or on its way to a counter. Each set-up replaces the one before. The item's id decides which
/// <see cref="FlyoutRewardTypeSetUp"/> draws it; it may be the id of a catalogue item or of a booster.
/// </summary>
public class UI_RewardFlyout : Component
{
    public enum ItemType { none, PowerUp, Booster, Lives, Currency, Moves }

    public const string InfiniteLives = QVLives.InfiniteLivesItemClass, ExtraMoves = "extra_moves";

    const string InfinitePowerupClass = "infinite_powerup", Coins = VirtualCurrencyNames.Cash;

    /// <summary>Its object has a <see cref="FlyoutRewardTypeSetUp"/> for each kind of reward.</summary>
    public ItemIcon? item;
    public SceneObject? trailFX;

    public event Action? OnFlyoutDestroyed;

    /// <summary>On while the reward flies.</summary>
    public virtual SceneObject? TrailFX => trailFX;

    // ---- Setting up ----

    public virtual void SetUpAmount(string itemID, int amount) => SwitchTo(GetItemType(itemID))?.SetUpAmount(itemID, amount);

    public virtual void SetUpTimed(string itemID, TimedInfo time, UI_RewardFlyout_PowerUps.RibbonTypes ribbon = default) =>
        SwitchTo(GetItemType(itemID))?.SetUpTimed(itemID, time, ribbon);

    public virtual void SetUpWithNoQuantifier(string itemID) => SwitchTo(GetItemType(itemID))?.SetUpWithNoQuantifier(itemID);

    /// <summary>Shows any picture, with the amount if that is above 0.</summary>
    public virtual void SetupCustomSprite(Picture picture, int amount)
    {
        SwitchTo(ItemType.none);
        item!.Object.SetActive(true);
        if (amount > 0) item.ShowCount(picture, amount);
        else item.ShowAlone(picture);
    }

    /// <param name="position">The place on the leaderboard, from 0. The first three have heaps of their own; -1 shows the heap that fits the amount.</param>
    public virtual void SetUpLeaderboardCoins(int amount, int position)
    {
        if (SwitchTo(ItemType.Currency) is not { } kind) return;
        if (kind is not UI_RewardFlyout_Currency coins) throw new InvalidOperationException("Could not convert setup script to currency fkyout script");
        coins.SetUpLeaderboardCoins(amount, (UI_RewardFlyout_Currency.LeaderboardPlacement)position);
    }

    /// <summary>Shows one reward, or the sum of several. These must all be coins, all unlimited lives, or all the same unlimited power-up.</summary>
    public virtual void SetupFromItems(bool _withQuantifier, params Reward[] rewards)
    {
        var items = Array.ConvertAll(rewards, reward => reward.ItemID == Coins ? null : ServerService.GetCatalogItem(reward.ItemID));
        if (rewards.All(reward => reward.ItemID == Coins)) ShowAmount(Coins, rewards.Sum(reward => reward.Amount));
        else if (items.All(each => each?.ItemClass == InfiniteLives)) ShowTimed(InfiniteLives);
        else if (items.All(each => each?.ItemClass == InfinitePowerupClass && each.UsagePeriodGroup == items[0]!.UsagePeriodGroup))
            ShowTimed(items[0]!.UsagePeriodGroup ?? rewards[0].ItemID);
        else if (rewards.Length > 1) EngineLog.Error("Invalid reward setup!\n" + string.Join(", ", rewards.Select(reward => reward.ItemID)));
        else ShowAmount(Match3BoosterService.GetBoosterItemType(items[0]?.ItemId ?? ""), rewards[0].Amount);

        void ShowAmount(string id, int amount)
        {
            if (_withQuantifier) SetUpAmount(id, amount);
            else SetUpWithNoQuantifier(id);
        }

        void ShowTimed(string id)
        {
            double minutes = rewards.Zip(items, (reward, each) => (each!.UsagePeriod?.TotalMinutes ?? 0) * reward.Amount).Sum();
            if (_withQuantifier) SetUpTimed(id, TimedInfo.FromMinutes((int)Math.Round(minutes)));
            else SetUpWithNoQuantifier(id);
        }
    }

    /// <inheritdoc cref="TimedInfo.WriteTo"/>
    public static void SetTimedText(TimedInfo time, UILocLabelBase label) => time.WriteTo(label);

    // ---- What an id is ----

    public static ItemType GetItemType(string itemID)
    {
        if (IsLives(itemID)) return ItemType.Lives;
        if (IsExtraMoves(itemID)) return ItemType.Moves;
        if (IsAPowerUp(itemID)) return ItemType.PowerUp;
        if (IsABooster(itemID)) return ItemType.Booster;
        if (!IsCoins(itemID)) EngineLog.Error($"Could not work out the item type of {itemID}. Calling it a currency");
        return ItemType.Currency;
    }

    public static bool IsLives(string itemID) => itemID.StartsWith(InfiniteLives, StringComparison.Ordinal);

    public static bool IsExtraMoves(string itemID) => itemID == ExtraMoves;

    public static bool IsAPowerUp(string itemID) => Match3BoosterService.IsPowerup(BoosterOf(itemID));

    public static bool IsABooster(string itemID) => Match3BoosterService.IsBooster(BoosterOf(itemID));

    public static bool IsCoins(string itemID) => itemID == Coins;

    protected override void OnDestroy() => OnFlyoutDestroyed?.Invoke();

    static string BoosterOf(string itemID) => Match3BoosterService.GetBoosterItemType(itemID, out string booster) ? booster : itemID;

    /// <summary>Switches off all other kinds. Returns the component that draws this one; null if the template has none: nothing is shown then.</summary>
    FlyoutRewardTypeSetUp? SwitchTo(ItemType type)
    {
        var rewardSetUps = item!.Object.GetAllBelow<FlyoutRewardTypeSetUp>(includeInactive: true);
        var kind = rewardSetUps.Find(each => each.SetUpType == type);
        foreach (var other in rewardSetUps.Where(each => each != kind)) other.Disable();
        item.Object.SetActive(kind != null);
        return kind;
    }
}
