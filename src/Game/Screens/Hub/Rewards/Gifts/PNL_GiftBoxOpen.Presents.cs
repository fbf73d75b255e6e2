using System.Numerics;
using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>The presents: how they leave the box, hang in the air, and fly into the hub.</summary>
public partial class PNL_GiftBoxOpen
{
    public required UI_RewardFlyout PresentTemplate { get; set; }
    /// <summary>The places of the presents, for each number of them. The presents become children of this component's object.</summary>
    public required PositionConfigurations rewardNumberConfigurations;
    public required SceneObject startTransform;
    /// <summary>Seconds that a present takes to leave the box, and seconds from one present to the next.</summary>
    public float flyoutTime = .5f, flyoutItemStagger = .05f;
    public Curve rewardPositionCurve = Curve.EaseInOut(0, 0, 1, 1), rewardScaleCurve = Curve.EaseInOut(0, 0, 1, 1);
    /// <summary>The height at which a waiting present floats, in pixels, by seconds.</summary>
    public Curve rewardIdleBounce;

    /// <summary>One for each reward, in their order.</summary>
    readonly List<UI_RewardFlyout> flyoutRewards = [];
    /// <summary>The presents that have not set off for the hub yet.</summary>
    readonly HashSet<UI_RewardFlyout> idleRewards = [];
    List<Vector2> slots = [];

    /// <summary>Called by the box's animation.</summary>
    public void ANM_ShowPresents()
    {
        foreach (var (index, present) in flyoutRewards.Index()) ShowPresent(present, index, Showing).Forget(ToString());
    }

    void SetupRewardUI()
    {
        foreach (var old in flyoutRewards) old.Object.Destroy();
        flyoutRewards.Clear();
        idleRewards.Clear();
        if (rewardData == null) return;
        slots = rewardNumberConfigurations.Arrange(Rewards.Count, Rewards.FindIndex(reward => reward.Type == RewardType.Currency));
        foreach (var reward in Rewards)
        {
            var present = PresentTemplate.Object.Instantiate(rewardNumberConfigurations.Object, active: false).Get<UI_RewardFlyout>()!;
            flyoutRewards.Add(present);
            present.SetupFromItems(_withQuantifier: PanelId != UIPanelIds.GiftBoxShortGoals, reward);
        }
        idleRewards.UnionWith(flyoutRewards);
    }

    async Task ShowPresent(UI_RewardFlyout present, int index, CancellationToken token)
    {
        await Wait.Seconds(flyoutItemStagger * index, token);
        var start = rewardNumberConfigurations.Object.ToLocal(startTransform.Position);
        float size = rewardNumberConfigurations.GetConfig(slots.Count - 1).Scale;
        for (double time = 0; idleRewards.Contains(present); time += Time.Delta)
        {
            float share = (float)Math.Min(1, time / flyoutTime);
            var bob = new Vector2(0, rewardIdleBounce.Evaluate((float)Math.Max(0, time - flyoutTime)));
            present.Object.LocalPosition = Vector2.Lerp(start, slots[index], Math.Clamp(rewardPositionCurve.Evaluate(share), 0, 1)) + bob;
            present.Object.LocalScale = new Vector2(size * rewardScaleCurve.Evaluate(share));
            present.Object.SetActive(true);
            present.TrailFX?.SetActive(share < 1);
            await Wait.NextFrame(token);
        }
    }

    /// <summary>The coins burst at once; the other presents follow one by one.</summary>
    async Task SpawnFlyoutsClaim(CancellationToken token)
    {
        var hub = UIPanelService.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld);
        var presents = Rewards.Zip(flyoutRewards).ToLookup(pair => UI_RewardFlyout.IsCoins(pair.First.ItemID));
        List<UI_RewardFlyout> heaps = [.. presents[true].Select(pair => pair.Second)];
        List<Task> flights = [];
        foreach (var reward in Rewards) EventManager.Fire(this, new RewardComesHomeEvent(reward.ItemID, reward.Amount));
        if (heaps.Count > 0) flights.Add(hub.ShowCoinFlyout(CoinsBefore, GiftCoins, heaps[0].Object.Position));
        foreach (var heap in heaps)
        {
            idleRewards.Remove(heap);
            _ = heap.Object.ScaleTo(0, FadeSeconds * 2).Eased(Ease.InBack);
        }
        foreach (var (reward, present) in presents[false])
        {
            await Wait.Seconds(delayBetweenParticleSpawns, token);
            idleRewards.Remove(present);
            flights.Add(hub.SpawnGiftFlyout(reward.ItemID, present.Object, present));
        }
        await Task.WhenAll(flights);
    }
}
