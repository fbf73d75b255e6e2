using System.ComponentModel;

namespace Lumavale.Match3;

/// <summary>
/// The rules and settings of one kind of tile or cell. One instance serves every board on every thread, so a kind never changes during
/// play: what a piece remembers stands in its record, what all pieces share stands on the board.
/// </summary>
public abstract class BaseArchetype : BaseLoadableMatch3Asset
{
    /// <summary>Stands for the kind in the text of a board.</summary>
    public string ItemCode { get; set; } = "";

    /// <summary>Bus messages sent when a piece is hit and survives, when it is destroyed, and when a goal counts it.</summary>
    public string OnDamagedEvent { get; set; } = "";

    public string OnDestroyedEvent { get; set; } = "";

    public string OnGoalCollectedEvent { get; set; } = "";

    public bool CollectGoalWhenDamaged { get; set; }

    /// <summary>A level that places the kind must ask for it in a goal.</summary>
    public bool ValidateMissing { get; set; }

    /// <summary>The weight of the kind in the distance to the goals.</summary>
    public float DifficultyMultiplier { get; set; } = 1;

    /// <summary>What the kind adds to the priority of a piece for homing flyers; a kind of tile adds that of its priority type, too.</summary>
    public int HomingTargetPriority { get; set; }

    /// <summary>Reads one parameter text of a level. A text that is no <typeparamref name="T"/> is an error.</summary>
    public virtual T GetParameter<T>(int parameterIndex, string parameterString)
    {
        var type = typeof(T);
        if (!type.IsEnum) return (T)TypeDescriptor.GetConverter(type).ConvertFromInvariantString(parameterString)!;
        var choice = Enum.Parse(type, parameterString);
        return Enum.IsDefined(type, choice) || type.IsDefined(typeof(FlagsAttribute), false) ? (T)choice : throw new FormatException($"{choice} is no {type.Name}");
    }

    /// <summary>How many pieces of the kind are still hidden under others and will come to the board later, or only to what is in play.</summary>
    public virtual int CreateHiddenCount(BoardState board, bool inPlay = false) => 0;

    /// <summary>What one entry of a level can deliver to a goal, or nothing.</summary>
    public abstract GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry);

    /// <summary>The same for kinds that deliver several sorts; false when there is nothing.</summary>
    public virtual bool GetGoalContributions(
        Dictionary<BaseFactory, GoalContributionInfo> contributions, BaseFactory factory, Match3Level level, ILevelTileCell entry)
    {
        if (GetGoalContribution(factory, level, entry) is not { } contribution) return false;
        contributions[contribution.Factory] = contribution;
        return true;
    }

    /// <summary>The kind's share of the distance to the goals that is not tied to single pieces.</summary>
    public virtual int GetGoalDistanceGlobal(BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier) => 0;

    /// <summary>Notes the kind's share, if somebody wants to know it, and answers it.</summary>
    protected int AddDistance(int distance, Dictionary<BaseArchetype, int>? distances)
    {
        if (distances != null) distances[this] = distances.GetValueOrDefault(this) + distance;
        return distance;
    }

    /// <summary>Once, in the first tick of a board that holds the kind.</summary>
    public virtual void OnBoardSpawned(BoardState board) { }

    /// <summary>Once a tick, after the hooks of all pieces.</summary>
    public virtual void OnBoardTick(BoardState board) { }

    /// <summary>Once when the board comes to rest after a move.</summary>
    public virtual void OnBoardRestAfterMove(BoardState board) { }

    public static T ValidateFactory<T>(BaseFactory? factory) where T : BaseFactory =>
        factory as T ?? throw new ArgumentException($"Invalid factory type, expected {typeof(T).Name} but got {factory?.GetType().Name}");
}
