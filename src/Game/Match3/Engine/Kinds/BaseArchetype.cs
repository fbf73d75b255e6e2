using System.ComponentModel;

namespace Lumavale.Match3;

/// <summary>
/// The rules and settings of one kind of tile or cell. One instance serves all boards on all threads, so it never changes during play. What a single piece
/// remembers is in its <see cref="Tile"/> or <see cref="Cell"/>, what all pieces share is on the board.
/// </summary>
public abstract class BaseArchetype : BaseLoadableMatch3Asset
{
    /// <summary>The kind's letters in a board that is written as text.</summary>
    public string ItemCode { get; set; } = "";

    /// <summary>Names of the bus messages that are sent when a piece is hit and survives, when it is destroyed, and when a goal counts it.</summary>
    public string OnDamagedEvent { get; set; } = "";

    public string OnDestroyedEvent { get; set; } = "";

    public string OnGoalCollectedEvent { get; set; } = "";

    public bool CollectGoalWhenDamaged { get; set; }

    /// <summary>True when a level that places the kind must ask for it in a goal.</summary>
    public bool ValidateMissing { get; set; }

    /// <summary>Factor for the kind's share in the distance to the goals, which measures the work that is left.</summary>
    public float DifficultyMultiplier { get; set; } = 1;

    /// <summary>
    /// Added to the priority of each piece as a target of homing flyers. Tiles also get the priority of <see cref="BaseTileArchetype.PriorityType"/>.
    /// </summary>
    public int HomingTargetPriority { get; set; }

    /// <summary>Reads one parameter of a level's entry. Throws when the text is no <typeparamref name="T"/>.</summary>
    public virtual T GetParameter<T>(int parameterIndex, string parameterString)
    {
        var type = typeof(T);
        if (!type.IsEnum) return (T)TypeDescriptor.GetConverter(type).ConvertFromInvariantString(parameterString)!;
        object choice = Enum.Parse(type, parameterString);
        return Enum.IsDefined(type, choice) || type.IsDefined(typeof(FlagsAttribute), false)
            ? (T)choice
            : throw new FormatException($"{choice} is no {type.Name}");
    }

    /// <summary>
    /// Number of pieces of the kind that are not on the board yet but will come; with <paramref name="inPlay"/>, only to the part of the board that is in play.
    /// </summary>
    public virtual int CreateHiddenCount(BoardState board, bool inPlay = false) => 0;

    /// <summary>What one entry of a level contributes to a goal; null for nothing.</summary>
    public abstract GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry);

    /// <summary>
    /// Adds what one entry of a level contributes to goals; false when that is nothing. A kind overrides this when its entries bring pieces of several kinds.
    /// </summary>
    public virtual bool GetGoalContributions(
        Dictionary<BaseFactory, GoalContributionInfo> contributions, BaseFactory factory, Match3Level level, ILevelTileCell entry)
    {
        if (GetGoalContribution(factory, level, entry) is not { } contribution) return false;
        contributions[contribution.Factory] = contribution;
        return true;
    }

    /// <summary>The kind's share in the distance to the goals that belongs to no single piece.</summary>
    public virtual int GetGoalDistanceGlobal(BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier) => 0;

    /// <summary>Adds the distance to the kind's share in <paramref name="distances"/>, if that is not null, and returns it.</summary>
    protected int AddDistance(int distance, Dictionary<BaseArchetype, int>? distances)
    {
        if (distances != null) distances[this] = distances.GetValueOrDefault(this) + distance;
        return distance;
    }

    /// <summary>Called once, in the first tick of a board that holds the kind.</summary>
    public virtual void OnBoardSpawned(BoardState board) { }

    /// <summary>Called once in each tick, after the hooks of all pieces.</summary>
    public virtual void OnBoardTick(BoardState board) { }

    /// <summary>Called once when the board comes to rest after a move.</summary>
    public virtual void OnBoardRestAfterMove(BoardState board) { }

    public static T ValidateFactory<T>(BaseFactory? factory) where T : BaseFactory =>
        factory as T ?? throw new ArgumentException($"Invalid factory type, expected {typeof(T).Name} but got {factory?.GetType().Name}");
}
