using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.Events;

/// <summary>A goal to win stars, or trophies in the endless mode.</summary>
public sealed class DailyRushGoalGainStars : BaseDailyRushGoal<GoalPlayerData>
{
    public required Picture goalIcon, trophyGoalIcon;

    /// <summary>A win counts only if this was the goal when the level began.</summary>
    bool isActiveAtBeginningOfLevel;

    static bool IsEndless => Service.TryGet<IEndlessModeService>() is { IsEndlessModeActive: true } or { IsEndlessModeUnlocked: true };

    static Match3LevelTrack MainTrack => Match3.settings.Match3AssetLoader!.GetCurrentMainTrack()!;

    public override void InitializeEvent()
    {
        EventManager.Listen<LevelStartedEvent>(() => isActiveAtBeginningOfLevel = GoalIsActive);
        EventManager.Listen<LevelWonEvent>(() =>
        {
            if (!GoalIsActive || !isActiveAtBeginningOfLevel) return;
            Event.AddPoints((int)Match3.LevelCompleteLevelData.AddedMetaCurrencyAmount);
            Event.ApplyTemporaryPoints(saveImmediate: false);
        });
    }

    public override bool IsSetCompletable(DailyRushBaseSetItem set) =>
        Enumerable.Range(ServerService.User.CoreData.Match3Level, set.expectedLevels).Select(MainTrack.GetLevelCacheFromLevelID).OfType<LevelCache>()
            .Sum(level => Match3.Match3Settings.GetDifficultySettings(level.Difficulty).GainedStars) >= set.requiredCount;

    public override void SetGoalSprite(UIImage image, UIImage? imageShadow, UIImage? overlayIcon, bool usePrevious) =>
        image.Picture = IsEndless ? trophyGoalIcon : goalIcon;

    protected override LocID TextOf(GoalPlayerData data) => IsEndless ? "DailyRush_Trophies" : "DailyRush_Stars";
}
