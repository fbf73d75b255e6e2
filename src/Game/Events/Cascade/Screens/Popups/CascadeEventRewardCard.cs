using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>One tier of the fountain: claimed, the next, or one that is still locked.</summary>
public sealed class CascadeEventRewardCard : Component
{
    public required UI_RewardFlyout reward;
    public required UILocLabelTextMesh tierID;
    /// <summary>Upcoming are both the next and the future ones.</summary>
    public SceneObject[] claimedReward = [], upcomingReward = [], nextReward = [], futureReward = [];
    /// <summary>What carries the tier above.</summary>
    public required SceneObject Pillars { get; set; }
    /// <summary>What crowns the last tier.</summary>
    public required SceneObject Crown { get; set; }
    /// <summary>What carries this tier where each is a table of its own.</summary>
    public required SceneObject Legs { get; set; }
    public required TweenAnimator lockTween;

    /// <summary>Only a locked tier has one.</summary>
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
