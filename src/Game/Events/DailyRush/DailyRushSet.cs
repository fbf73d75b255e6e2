using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>The ladder of one day. It begins with a goal, and no reward follows another.</summary>
public sealed class DailyRushSet
{
    public DailyRushSetItem[] SetItems = [];
}

/// <summary>What a tier asks for.</summary>
public class DailyRushBaseSetItem
{
    public BaseDailyRushGoal? goal;
    public int requiredCount;
    /// <summary>Number of coming levels that must allow the goal.</summary>
    public int expectedLevels;
    /// <summary>What is to be collected, made or used; the kind of goal reads it.</summary>
    public string? metaData;
}

/// <summary>One tier. Without a goal it is a reward, given with the goal before it.</summary>
public sealed class DailyRushSetItem : DailyRushBaseSetItem
{
    public enum ItemType { Regular, Bonus, Super }

    /// <summary>Goals to choose from when the player's next levels don't allow this one. The first possible goal is taken.</summary>
    public DailyRushBaseSetItem[] alternativeSets = [];
    public ItemType type;
    public Reward[] rewards = [];
    public int RewardedContestPoints;

    public RewardData ToRewardData() => new() { RewardSource = "Daily Rush", Rewards = [.. rewards] };
}
