using System.Numerics;
using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>
/// One target of a goal on the level's screen: its picture, a count, and a tick when it is reached. Pieces are counted when they arrive here, which is later
/// than on the board.
/// </summary>
public sealed class UIGoalIcon : Component
{
    const float PulseGrowth = 1.25f, PulseTime = .1f;

    /// <summary>Longest time in seconds between two pieces of the same series. Each piece of a series plays a higher note.</summary>
    const float RowTime = .4f;

    int arrivedCount, setOutCount, step;
    double lastArrival;
    Tween pulse;

    public required UIImage Icon { get; set; }

    public required TextLabel Count { get; set; }

    public required SceneObject Tick { get; set; }

    public ParticleSystem? HitEffect { get; set; }

    /// <summary>True to show how many pieces are left; false for "3/10".</summary>
    public bool ShowCountDown { get; set; } = true;

    [NotAuthored]
    public GoalTarget GoalTarget { get; private set; } = null!;

    /// <summary>Number of pieces that have arrived, but not more than the target needs.</summary>
    public int DisplayedCount => Math.Min(arrivedCount, GoalTarget.TargetCount);

    public void SetGoalTarget(GoalTarget target, Picture picture)
    {
        GoalTarget = target;
        Icon.Picture = picture;
        OverrideCount(target.CurrentCount);
    }

    /// <summary>Sets both counts: of pieces that have arrived, and of pieces that have set out.</summary>
    public void OverrideCount(int newCount)
    {
        arrivedCount = newCount;
        setOutCount = newCount;
        RefreshCountUI();
    }

    /// <summary>Counts a piece that has arrived.</summary>
    public void IncrementCount()
    {
        arrivedCount++;
        bool wasComplete = Tick.ActiveSelf;
        RefreshCountUI();
        PulseGoalIcon();
        if (Tick.ActiveSelf && !wasComplete) EventManager.Fire(this, new GoalCounterCompletedEvent());
        step = Time.Now - lastArrival < RowTime ? step + 1 : 0;
        lastArrival = Time.Now;
        EventManager.Fire(this, new GoalCounterUpdatedEvent(step));
    }

    public Vector2 GetGoalIconPosition() => Icon.Object.Position;

    /// <summary>Counts a piece that has set out. Returns the new number.</summary>
    public int IncrementCountInternal() => ++setOutCount;

    /// <summary>
    /// Updates the count and the tick. The target can have grown. No number is shown while all remaining pieces are still to appear on the board.
    /// </summary>
    public void RefreshCountUI()
    {
        int left = GoalTarget.TargetCount - DisplayedCount;
        bool isComplete = arrivedCount >= GoalTarget.TargetCount && GoalTarget.HiddenTargetCount == 0;
        Tick.SetActive(isComplete);
        Count.Text =
            !ShowCountDown ? $"{DisplayedCount}/{GoalTarget.TargetCount}"
            : left == 0 ? ""
            : $"{left}";
    }

    protected override void OnDisable() => pulse.Kill(complete: true);

    void PulseGoalIcon()
    {
        HitEffect?.Play();
        pulse.Kill();
        var icon = Icon.Object;
        pulse = Tweens.Sequence()
            .Append(icon.ScaleTo(PulseGrowth, PulseTime).Eased(Ease.OutQuart))
            .Append(icon.ScaleTo(1, PulseTime).Eased(Ease.InQuart));
    }
}
