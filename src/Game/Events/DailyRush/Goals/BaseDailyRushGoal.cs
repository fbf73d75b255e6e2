using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>A kind of goal: what counts for it in a level, whether the next levels allow it, and how it is shown. It only counts while it is the current goal.</summary>
public abstract class BaseDailyRushGoal : Asset
{
    /// <summary>Stored in the player's record.</summary>
    public required string GoalID { get; set; }

    public abstract Type GoalPlayerDataType { get; }

    public bool GoalIsActive => TypedPlayerEventData is { EventIsActive: true } record && record.CurrentGoal == GoalID;

    protected static DailyRushEventScriptable Event => DailyRushEventScriptable.Instance;

    protected static DailyRushPlayerData TypedPlayerEventData => Event.TypedPlayerEventData;

    protected static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    /// <summary>Runs once, at the game's start: the place to listen to the bus.</summary>
    public abstract void InitializeEvent();

    public virtual bool IsSetCompletable(DailyRushBaseSetItem set) => true;

    /// <summary>Throws when the item's <c>metaData</c> asks for something that this kind can't count.</summary>
    public virtual void ValidateSetMetadata(DailyRushBaseSetItem set) { }

    /// <param name="goalID">Id of the goal that the player gets: an alternative's where this one can't be completed.</param>
    public abstract GoalPlayerData GenerateGoalPlayerData(DailyRushBaseSetItem set, out string? goalID);

    /// <summary>The shadow and the overlay are switched on by the kinds that have them.</summary>
    /// <param name="usePrevious">True to show the goal that was completed last.</param>
    public abstract void SetGoalSprite(UIImage image, UIImage? imageShadow, UIImage? overlayIcon, bool usePrevious);

    public abstract void SetGoalText(UILocLabelBase label, bool usePrevious);
}

/// <inheritdoc/>
public abstract class BaseDailyRushGoal<T> : BaseDailyRushGoal where T : GoalPlayerData, new()
{
    public override Type GoalPlayerDataType => typeof(T);

    public override GoalPlayerData GenerateGoalPlayerData(DailyRushBaseSetItem set, out string? goalID)
    {
        if (!IsSetCompletable(set))
        {
            if ((set as DailyRushSetItem)?.alternativeSets.FirstOrDefault(other => other.goal?.IsSetCompletable(other) == true) is { } alternative)
                return alternative.goal!.GenerateGoalPlayerData(alternative, out goalID);
            EngineLog.Error("Failed to find usable alternative set!");
        }
        var data = GenerateTypedGoalPlayerData(set);
        goalID = GoalID;
        data.requiredCount = set.requiredCount;
        data.MetaData = set.metaData;
        return data;
    }

    public override void SetGoalText(UILocLabelBase label, bool usePrevious)
    {
        var data = GetTypedPlayerGoalData(usePrevious);
        label.Set(TextOf(data), [LocSubstring.Number(data.requiredCount)]);
    }

    protected abstract LocID TextOf(T data);

    protected virtual T GenerateTypedGoalPlayerData(DailyRushBaseSetItem set) => new();

    protected static T GetTypedPlayerGoalData(bool previous) =>
        (previous ? TypedPlayerEventData.PreviousGoalPlayerData : TypedPlayerEventData.CurrentGoalPlayerData) as T
        ?? throw new InvalidOperationException("Cannot find typed goal data, goal might not be active!");

    /// <summary>Each such event of the board adds <paramref name="points"/> while this goal is the current one. They lapse unless the level is won.</summary>
    protected void CountInPlay<THappening>(Func<THappening, T, int> points) where THappening : struct => EventManager.Listen<THappening>((_, happening) =>
    {
        if (GoalIsActive && LevelPoints.Match3GameActive()) Event.AddPoints(points(happening, GetTypedPlayerGoalData(previous: false)));
    });

    protected static int OneIf(bool counts) => counts ? 1 : 0;
}
