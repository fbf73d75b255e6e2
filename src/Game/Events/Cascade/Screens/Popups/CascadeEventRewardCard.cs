using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>One tier of the ladder: claimed, the next one, or still locked.</summary>
public sealed class CascadeEventRewardCard : Component
{
    public required UI_RewardFlyout reward;
    public required UILocLabelTextMesh tierID;
    /// <summary>What is shown in each state. A next or future tier also shows <see cref="upcomingReward"/>.</summary>
    public SceneObject[] claimedReward = [], upcomingReward = [], nextReward = [], futureReward = [];
    /// <summary>Carry the tier above.</summary>
    public required SceneObject Pillars { get; set; }
    /// <summary>Stands on the last tier.</summary>
    public required SceneObject Crown { get; set; }
    /// <summary>Carry this tier in a wide window, where each tier is a table.</summary>
    public required SceneObject Legs { get; set; }
    public required TweenAnimator lockTween;

    /// <summary>Null unless the tier is locked.</summary>
    [NotAuthored]
    public Action? OnClickEvent { get; set; }

    public void Setup(CascadeEventRewardTier rewardTier, int tier, bool claimed, bool isNext, bool isTop, bool isTable)
    {
        tierID.SetNumber(tier + 1);
        claimedReward.SetActiveAll(claimed);
        upcomingReward.SetActiveAll(!claimed);
        nextReward.SetActiveAll(isNext);
        futureReward.SetActiveAll(!claimed && !isNext);
        Pillars.SetActive(!isTop && !isTable);
        Legs.SetActive(isTable);
        Crown.SetActive(isTop);
        rewardTier.ShowOn(reward);
    }

    public void OnClick()
    {
        if (OnClickEvent == null) return;
        lockTween.Play();
        EventManager.Fire(this, new LockShakeEvent());
        OnClickEvent();
    }
}
