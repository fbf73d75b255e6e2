namespace Lumavale.Events;

/// <summary>A won level has counted for the current goal. "Rank" is the number of tiers passed.</summary>
public readonly record struct DailyRushPointsAppliedEvent(
    int PointsBefore, int PointsGained, int PointsRequired, int RankBefore, int RanksGained, int PlayerCoins);

/// <summary>A developer has started the day's quests anew.</summary>
public readonly record struct DebugDailyRushEventRestartedEvent;

// Events that play sounds, as content/events/rush/audio.xml says.

public readonly record struct DRProgressBarFillStartEvent;

public readonly record struct DRProgressBarFillIncrementEvent;

public readonly record struct DRProgressBarFillStopEvent;

public readonly record struct DRProgressBarFillFullEvent;

public readonly record struct DRProgressBarTrophyHitButtonEvent;

public readonly record struct DRMatch3GoalHitEvent;

public readonly record struct DRLockJiggleEvent;

public readonly record struct DRLBPlankLiftEvent;

public readonly record struct DRLBPlankPassedPlankEvent;

public readonly record struct DRLBTop3SparkleLoopStartEvent;

public readonly record struct DRLBTop3SparkleLoopEndEvent;
