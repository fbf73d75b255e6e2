using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>One tier of the fountain: claimed, the next, or one that is still locked.</summary>
public sealed class CascadeEventRewardCard : Component
{
    public required UI_RewardFlyout reward;
    public required UILocLabelTextMesh tierID;
    /// <summary>Upcoming are both the next and the future ones.</summary>
    public SceneObject[] claimedReward = [], upcomingReward = [], nextReward = [], futureReward = [];
    /// <summary>What carries the tier above, and what crowns the last.</summary>
    public required SceneObject pillars, crown;
    public required TweenAnimator lockTween;

    /// <summary>Only a locked tier has one.</summary>
    [NotAuthored]
    public Action? OnClickEvent { get; set; }

    public void Setup(CascadeEventRewardTier rewardTier, int tier, bool claimed, bool isNext, bool isTop)
    {
        tierID.SetNumber(tier + 1);
        Switch(claimedReward, claimed);
        Switch(upcomingReward, !claimed);
        Switch(nextReward, isNext);
        Switch(futureReward, !claimed && !isNext);
        pillars.SetActive(!isTop);
        crown.SetActive(isTop);
        rewardTier.ShowOn(reward);

        static void Switch(SceneObject[] parts, bool isOn)
        {
            foreach (var part in parts) part.SetActive(isOn);
        }
    }

    public void OnClick()
    {
        if (OnClickEvent == null) return;
        lockTween.Play();
        EventManager.Fire(this, new LockShakeEvent());
        OnClickEvent();
    }
}
