using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>The ladder of one day. It begins with a goal, and no reward follows another.</summary>
public sealed class DailyRushSet
{
    public DailyRushSetItem[] SetItems = [];

    /// <summary>What has neither a goal that can be met nor rewards goes, and so does the reward behind it if no other goal earns it.</summary>
    internal void DropLostGoals(Action<int, string> tell)
    {
        List<DailyRushSetItem> kept = [];
        bool isGoalLost = false;
        foreach (var (index, item) in SetItems.Index())
        {
            if (item.goal != null && item.FindMistake() is { } mistake)
            {
                tell(index, mistake);
                item.goal = null;
            }
            else if (item.goal == null && item.rewards.Length == 0) tell(index, "There is neither a Goal nor a reward");
            isGoalLost = item.goal == null && (item.rewards.Length == 0 || isGoalLost && kept.LastOrDefault()?.goal == null);
            if (!isGoalLost) kept.Add(item);
        }
        SetItems = [.. kept];
    }
}

/// <summary>What a tier asks for.</summary>
public class DailyRushBaseSetItem
{
    public BaseDailyRushGoal? goal;
    public int requiredCount;
    /// <summary>Within so many levels it must be possible.</summary>
    public int expectedLevels;
    /// <summary>What is to be collected, made or used; the kind of goal reads it.</summary>
    public string? metaData;

    /// <summary>Why it can't be met.</summary>
    internal virtual string? FindMistake()
    {
        if (requiredCount < 1) return $"RequiredCount: \"{requiredCount}\" is less than 1";
        try { goal?.ValidateSetMetadata(this); }
        catch (Exception error) when (error is FormatException or InvalidDataException) { return $"MetaData: {error.Message}"; }
        return null;
    }
}

/// <summary>A goal, or without one a reward that is given with the goal before it.</summary>
public sealed class DailyRushSetItem : DailyRushBaseSetItem
{
    public enum ItemType { Regular, Bonus, Super }

    /// <summary>For a player whose next levels don't allow the goal.</summary>
    public DailyRushBaseSetItem[] alternativeSets = [];
    public ItemType type;
    public Reward[] rewards = [];
    public int RewardedContestPoints;

    internal override string? FindMistake() => base.FindMistake() ?? alternativeSets.Select(other => other.FindMistake()).FirstOrDefault(mistake => mistake != null);

    public RewardData ToRewardData() => new() { RewardSource = "Daily Rush", Rewards = [.. rewards] };
}
