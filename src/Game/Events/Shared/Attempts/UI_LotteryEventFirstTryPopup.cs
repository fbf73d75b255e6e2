using Lumavale.LevelFlow;

namespace Lumavale.Events;

/// <summary>The banner that tells, before the first move, what this attempt is worth in all events. The level waits for it.</summary>
public sealed class UI_LotteryEventFirstTryPopup : Component
{
    public required AttemptStakes Content { get; set; }
    /// <summary>An animator whose only state brings the banner in and takes it away.</summary>
    public required Animator bannerAnimator;
    public float showDelay = .5f;

    protected override void OnCreate() => EventManager.Listen<TryShowFirstAttemptBanner>(EN_TryShowFirstTryPopup);

    protected override void OnDestroy() => EventManager.RemoveListener<TryShowFirstAttemptBanner>(EN_TryShowFirstTryPopup);

    void EN_TryShowFirstTryPopup(object sender, TryShowFirstAttemptBanner request) => TryShowFirstTryPopup(request).Forget(ToString());

    async Task TryShowFirstTryPopup(TryShowFirstAttemptBanner request)
    {
        try
        {
            if (!Content.Refresh()) return;
            await Wait.Seconds(showDelay);
            EventManager.Fire(this, new VersusEvent_Match3BannerSlideIn()); // only plays a sound
            bannerAnimator.Object.SetActive(true);
            await bannerAnimator.WaitAnimationCompleteAsync();
        }
        finally
        {
            bannerAnimator.Object.SafeRef()?.SetActive(false);
            request.OnBannerClosed?.Invoke();
        }
    }
}
