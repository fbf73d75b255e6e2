using System.Numerics;
using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>
/// Holds the place of a reward in a long list, and borrows a real one from a pool only while the place can be seen. The latest set-up is repeated on
/// whatever it borrows.
/// </summary>
public sealed class UI_RewardFlyout_Pooled : UI_RewardFlyout
{
    static readonly Dictionary<UI_RewardFlyout, Stack<UI_RewardFlyout>> pooledRewardFlyoutItems = [];
    static SceneObject? deactivedObjectsTransform;

    public required UI_RewardFlyout itemTemplate;
    public required SceneObject pooledItemContainer;
    /// <summary>The visible part of the list, of which only the height counts. Null shows the reward always.</summary>
    public UIRect? activeRect;

    Action<UI_RewardFlyout>? pooledItemSetup;
    UI_RewardFlyout? spawnedPoolItem;

    public override SceneObject? TrailFX => spawnedPoolItem?.TrailFX;

    public override void SetUpAmount(string itemID, int amount) => SetUp(real => real.SetUpAmount(itemID, amount));

    public override void SetUpTimed(string itemID, TimedInfo time, UI_RewardFlyout_PowerUps.RibbonTypes ribbon = default) =>
        SetUp(real => real.SetUpTimed(itemID, time, ribbon));

    public override void SetUpWithNoQuantifier(string itemID) => SetUp(real => real.SetUpWithNoQuantifier(itemID));

    public override void SetupCustomSprite(Picture picture, int amount) => SetUp(real => real.SetupCustomSprite(picture, amount));

    public override void SetUpLeaderboardCoins(int amount, int position) => SetUp(real => real.SetUpLeaderboardCoins(amount, position));

    public override void SetupFromItems(bool _withQuantifier, params Reward[] rewards) => SetUp(real => real.SetupFromItems(_withQuantifier, rewards));

    public bool IsInRect()
    {
        if (activeRect == null) return true;
        var own = Object.Rect!.WorldBounds;
        var seen = activeRect.WorldBounds;
        return own.Top > seen.Bottom && own.Bottom < seen.Top;
    }

    public void GetFromPool()
    {
        if (spawnedPoolItem == null)
        {
            spawnedPoolItem = TakeReturned() ?? itemTemplate.Object.Instantiate(pooledItemContainer).Get<UI_RewardFlyout>()!;
            var borrowed = spawnedPoolItem.Object;
            borrowed.SetParent(pooledItemContainer, keepWorldPose: false);
            borrowed.LocalScale = Vector2.One;
            borrowed.Rect!.Anchors = Anchors.Stretch;
            borrowed.Rect.SizeDelta = default;
            borrowed.Rect.AnchoredPosition = default;
        }
        pooledItemSetup?.Invoke(spawnedPoolItem);
    }

    public void ReturnToPool()
    {
        var borrowed = spawnedPoolItem;
        spawnedPoolItem = null;
        if (!borrowed.Exists()) return;
        if (!deactivedObjectsTransform.Exists()) deactivedObjectsTransform = new SceneObject("PooledRewardFlyouts") { ActiveSelf = false };
        borrowed.Object.SetParent(deactivedObjectsTransform, keepWorldPose: false);
        ReturnedItems.Push(borrowed);
    }

    [BeforeFirstScene]
    public static void Cleanup() => pooledRewardFlyoutItems.Clear();

    protected override void OnLateUpdate()
    {
        if (!IsInRect()) ReturnToPool();
        else if (spawnedPoolItem == null) GetFromPool();
    }

    protected override void OnDisable() => ReturnToPool();

    Stack<UI_RewardFlyout> ReturnedItems
    {
        get
        {
            if (!pooledRewardFlyoutItems.TryGetValue(itemTemplate, out var items))
            {
                items = new();
                pooledRewardFlyoutItems[itemTemplate] = items;
            }
            return items;
        }
    }

    /// <summary>Skips those that were destroyed together with an earlier scene.</summary>
    UI_RewardFlyout? TakeReturned()
    {
        while (ReturnedItems.TryPop(out var returned))
            if (returned.Exists()) return returned;
        return null;
    }

    void SetUp(Action<UI_RewardFlyout> setUp)
    {
        pooledItemSetup = setUp;
        if (spawnedPoolItem != null) setUp(spawnedPoolItem);
    }
}
