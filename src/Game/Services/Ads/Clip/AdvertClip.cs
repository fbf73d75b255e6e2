namespace Lumavale.Services;

/// <summary>Counts the clip down, and shows the way to the reward at its end.</summary>
public sealed class AdvertClip : TimedMockAd
{
    int shownSeconds;

    public required UILocLabelTextMesh Countdown { get; set; }
    public required UISlider Progress { get; set; }

    /// <summary>What is seen while the clip runs, and after it.</summary>
    public required SceneObject Running { get; set; }
    public required SceneObject Finished { get; set; }

    protected override void OnAdOpened()
    {
        base.OnAdOpened();
        Running.SetActive(true);
        Finished.SetActive(false);
        shownSeconds = -1;
        ShowTime();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!TimerElapsed) ShowTime();
    }

    protected override void OnTimerElapsed()
    {
        Running.SetActive(false);
        Finished.SetActive(true);
    }

    void ShowTime()
    {
        Progress.Value = 1 - SecondsRemaining / TimerDuration;
        int seconds = (int)MathF.Ceiling(SecondsRemaining);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        Countdown.Set("Advert_RewardIn", [LocSubstring.Number(seconds)]);
    }
}
