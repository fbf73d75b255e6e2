namespace Lumavale.Services;

/// <summary>An advert that must be watched for some time.</summary>
public abstract class TimedMockAd : MockAd
{
    /// <summary>In seconds.</summary>
    public float TimerDuration { get; set; } = 5;

    public float SecondsRemaining { get; private set; }

    public bool TimerElapsed => SecondsRemaining <= 0;

    protected override void OnAdOpened()
    {
        SecondsRemaining = TimerDuration;
        base.OnAdOpened();
    }

    protected override void OnUpdate()
    {
        if (TimerElapsed) return;
        SecondsRemaining -= Time.Delta;
        if (TimerElapsed) OnTimerElapsed();
    }

    protected virtual void OnTimerElapsed() { }
}
