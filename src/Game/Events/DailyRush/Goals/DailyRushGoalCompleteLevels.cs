using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>A goal to win levels.</summary>
public sealed class DailyRushGoalCompleteLevels : BaseDailyRushGoal<GoalPlayerData>
{
    public required Picture goalIcon;
    /// <summary>True when the levels must be won in a row.</summary>
    public bool resetOnLoss;

    /// <summary>A lost level resets the goal only if this was the goal when the level began.</summary>
    bool isActiveAtBeginningOfLevel;

    public override void InitializeEvent()
    {
        EventManager.Listen<LevelStartedEvent>(() => isActiveAtBeginningOfLevel = GoalIsActive);
        EventManager.Listen<LevelCompleteEvent>((_, level) =>
        {
            if (!GoalIsActive || level.CompleteState != Match3GameState.GameWon) return;
            Event.AddPoints(1);
            Event.ApplyTemporaryPoints(saveImmediate: false);
        });
        FSM_Match3.FSM.OnStateEntered += state =>
        {
            // A loss leads to this state.
            if (!resetOnLoss || state.Name != Match3States.RestartLevel) return;
            if (!GoalIsActive || !isActiveAtBeginningOfLevel) return;
            TypedPlayerEventData.GoalPoints = 0;
            Event.SaveEventData();
        };
    }

    public override void SetGoalSprite(UIImage image, UIImage? imageShadow, UIImage? overlayIcon, bool usePrevious) => image.Picture = goalIcon;

    protected override LocID TextOf(GoalPlayerData data) =>
        data.requiredCount == 1 ? "DailyRush_WinOne"
        : resetOnLoss ? "DailyRush_WinInARow"
        : "DailyRush_Win";
}
