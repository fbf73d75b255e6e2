using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The points within one tier, that tier's reward, and the time left. The hub's widget tells it what to show.</summary>
public sealed class CascadeEventProgressBar : Component
{
    const string RewardIn = "rewardIn", RewardOut = "rewardOut";

    public required UISlider rewardSlider;
    public required TextLabel progressLabel;
    public required UI_RewardFlyout reward;
    public TimerDisplay? barTimer;
    [NeedsAnimator(Parameters = [RewardIn, RewardOut])]
    public required Animator barAnimator;
    public float sliderLerpTime = 2;
    /// <summary>Movement of a fill that ends with a full bar, and of one that doesn't.</summary>
    public Curve filledLerpCurve = Curve.EaseInOut(0, 0, 1, 1), nonFilledLerpCurve = Curve.EaseInOut(0, 0, 1, 1);

    /// <summary>Shows the bar at rest, as it is with <paramref name="eventPoints"/>.</summary>
    public void SetupUI(CascadeEventScriptable cascade, int eventPoints)
    {
        var tier = cascade.GetNextReward(eventPoints);
        barAnimator.Rebind();
        SetBarProgress(tier.ShareOf(eventPoints), tier.requiredPoints);
        SetRewardImageEnabled(true);
        ChangeBarRewardImage(tier);
        barTimer?.SetEndTime(cascade.PlayerEventData.EventEndDateTime);
    }

    public void SetBarProgress(float currentPoints, int requiredPoints) => Show(currentPoints, currentPoints, requiredPoints);

    /// <summary>The number counts evenly, while the fill follows its curve.</summary>
    public async Task LerpProgress(int before, int after, int required)
    {
        bool endsFull = after >= required;
        var curve = endsFull ? filledLerpCurve : nonFilledLerpCurve;
        EventManager.Fire(this, new ProgressBarFillStartEvent());
        for (float share = 0; share < 1; share += Time.Delta / sliderLerpTime)
        {
            Show(float.Lerp(before, after, curve.Evaluate(share)), float.Lerp(before, after, share), required);
            await Wait.NextFrame();
        }
        SetBarProgress(after, required);
        if (endsFull)
        {
            Service.TryGet<HapticService>()?.MediumImpact();
            EventManager.Fire(this, new ProgressBarFillFullEvent());
        }
        EventManager.Fire(this, new ProgressBarFillStopEvent());
    }

    public async Task CallAndAwaitRewardIn()
    {
        barAnimator.SetTrigger(RewardIn);
        await Wait.NextFrame(); // Until the trigger works, the animator may still be idle, and idling ends the wait below.
        await barAnimator.WaitAnimationCompleteAsync(
            Animator.Hash("ANIM_Cascade_FillBar_Reward_IN"), cancellationToken: default, Animator.Hash("ANIM_Cascade_FillBar_Reward_IDLE"));
    }

    public async Task CallAndAwaitRewardOut()
    {
        barAnimator.SetTrigger(RewardOut);
        await barAnimator.WaitAnimationCompleteAsync(Animator.Hash("ANIM_Cascade_FillBar_Reward_OUT"));
    }

    public void ChangeBarRewardImage(CascadeEventRewardTier tier) => tier.ShowOn(reward);

    public void SetRewardImageEnabled(bool isEnabled) => reward.Object.SetActive(isEnabled);

    void Show(float filled, float counted, int required)
    {
        rewardSlider.Value = required > 0 ? filled / required : 1;
        progressLabel.Text = $"{(int)counted}/{required}";
    }
}
