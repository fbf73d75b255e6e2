namespace Lumavale.Events;

/// <summary>One token that pops up beside an event's button and flies into it.</summary>
public sealed class UI_HUBEventButtonReward : Component
{
    public required UIImage icon;
    public required Animator iconAnimation;

    /// <summary>False when the token flies without a sound.</summary>
    public bool playEvents = true;

    /// <summary>Completes when the token has landed and is switched off.</summary>
    /// <param name="picture">Null for the picture that the token has.</param>
    /// <param name="clipName">Null for the animator's first state.</param>
    public async Task PlayAnimation(Picture? picture, Action? onRewardClaimed, string? clipName = null)
    {
        icon.Picture = picture ?? icon.Picture;
        if (clipName.IsNullOrEmpty()) iconAnimation.Play();
        else iconAnimation.Play(clipName);
        await iconAnimation.WaitAnimationCompleteAsync();
        onRewardClaimed?.Invoke();
        Object.SetActive(false);
    }

    public void AN_OnTokenAppeared() => Cue<LotteryEvent_TokenRewardAppear>();

    public void AN_OnTokenAnimationBegin() => Cue<LotteryEvent_TokenRewardBounce>();

    public void AN_OnTokenAnimationEnd() => Cue<LotteryEvent_TokenRewardCollected>();

    void Cue<T>() where T : struct
    {
        if (playEvents) EventManager.Fire(this, new T());
    }
}
