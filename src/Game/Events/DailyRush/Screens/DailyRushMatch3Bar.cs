namespace Lumavale.Events;

/// <summary>The quest's bar in a level. It follows what the level collects, and stays full when the win has moved the ladder on.</summary>
public sealed class DailyRushMatch3Bar : DailyRushGeneralBar
{
    const string Complete = "Complete";

    /// <summary>Speed of the fill, as a share of the way that is left, for each second.</summary>
    public float progressLerpSpeed = 4;
    [NeedsAnimator(Parameters = [Complete])]
    public required Animator progressAnimator;

    int initialClaimedTiers, shownPoints, maxPoints;

    protected override void OnEnable()
    {
        maxPoints = 0;
        if (RealtimeEventService.Find<DailyRushEventScriptable>()?.CurrentTier is not { } tier) return;
        SetUpBar(tier, showPrevious: false);
        initialClaimedTiers = Rush.TypedPlayerEventData.ClaimedTiers;
        shownPoints = Rush.CurrentGoalPoints;
        maxPoints = Rush.CurrentGoalMaxPoints;
    }

    protected override void OnUpdate()
    {
        if (maxPoints == 0) return;
        int points = Rush.TypedPlayerEventData.ClaimedTiers == initialClaimedTiers ? Rush.CurrentGoalPoints : maxPoints;
        progressBar.Value = float.Lerp(progressBar.Value, (float)points / maxPoints, Math.Min(1, progressLerpSpeed * Time.Delta));
        if (points == shownPoints) return;
        shownPoints = points;
        SetLabel(points, maxPoints);
        progressAnimator.SetBool(Complete, points >= maxPoints);
        if (points >= maxPoints) EventManager.Fire(this, new DRMatch3GoalHitEvent());
    }
}
