namespace Lumavale.Events;

/// <summary>A won level has counted for the current goal. A rank is a number of tiers passed.</summary>
public readonly record struct DailyRushPointsAppliedEvent(int PointsBefore, int PointsGained, int PointsRequired, int RankBefore, int RanksGained, int PlayerCoins);

/// <summary>A developer has started the day's quests anew.</summary>
public readonly record struct DebugDailyRushEventRestartedEvent;

// Sounds: events/rush/audio.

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
