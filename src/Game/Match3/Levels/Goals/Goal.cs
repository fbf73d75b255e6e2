namespace Lumavale.Match3;

/// <summary>What the player has to clear. A level's goal holds the authored targets; a board's copy, begun by <see cref="OnLevelStart"/>, counts.</summary>
public abstract class Goal
{
    /// <summary>A goal that is switched off hears nothing of the board and wants nothing, but the level is not won without it.</summary>
    public bool Enabled { get; set; } = true;

    public virtual int SettingsHash => LayoutHash.Of(GetType().Name);

    public abstract int GoalPiecesRemaining { get; }

    /// <summary>The authored targets.</summary>
    public abstract IEnumerable<ITargetInterface> GoalSavedTargets { get; }

    public abstract void OnLevelStart(BoardState board);

    /// <summary>The goal belongs to the section that has just come into play: what others hide is not for it.</summary>
    public virtual void OnSectionStart(BoardState board) { }

    /// <summary>The runtime targets; an error before <see cref="OnLevelStart"/>. Allocates nothing.</summary>
    public abstract GoalTarget[] GetTargets();

    /// <summary>One text for each authored target.</summary>
    public abstract IEnumerable<string> GetTargetNames();

    /// <summary>Adds the positions whose destruction brings an unfinished target closer.</summary>
    public abstract void GetGoalPositions(BoardState board, List<GoalDestroyInfo> positions);

    /// <summary>The target for which a piece counts, also when it is finished.</summary>
    public virtual GoalTarget? GetTarget(Tile tile) => null;

    public virtual GoalTarget? GetTarget(Cell cell) => null;

    /// <summary>The target that counts the tile when it is matched or taken off the board.</summary>
    public virtual GoalTarget? GetTargetOfRemoved(Tile tile) => null;

    /// <summary>A kind hands over a piece by itself.</summary>
    public virtual void CollectTile(Tile tile) { }

    public virtual void CollectCell(Cell cell) { }

    public virtual void OnTileMatched(Tile tile, TileMatch match) => CheckCollectTile(tile);

    /// <summary>The tile was taken off the board. A match has counted its tiles already.</summary>
    public virtual void OnTileDestroyed(Tile tile)
    {
        if (tile.State != TileState.Matched) CheckCollectTile(tile);
    }

    public virtual void OnTileDamaged(Tile tile) { }

    public virtual void OnCellDestroyed(Cell cell) { }

    public virtual void OnCellDamaged(Cell cell) { }

    public virtual void OnBoardTick(BoardState board) { }

    /// <summary>A piece at the position is still wanted.</summary>
    public abstract bool GoalAtPosition(BoardState board, BoardPosition position);

    /// <summary>The tile's kind is still wanted or, with <paramref name="ignoreCompleted"/>, is a target at all.</summary>
    public virtual bool TileRequired(Tile tile, bool ignoreCompleted) => false;

    public virtual bool CellRequired(Cell cell, bool ignoreCompleted) => false;

    public abstract void InstantlyCompleteGoal();

    public bool GoalCompete()
    {
        foreach (var target in GetTargets())
            if (target.CurrentCount < target.TargetCount) return false;
        return true;
    }

    /// <summary>The work left on the board; <paramref name="distances"/> collects the share of each kind.</summary>
    public int GoalDistance(BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier)
    {
        var total = 0;
        foreach (var target in GetTargets())
        {
            var (distance, kind) = (target.GetGoalDistance(board), target.TargetObject.TargetArchetype);
            if (includeMultiplier && kind != null) distance = (int)MathF.Round(distance * kind.DifficultyMultiplier);
            total += distance;
            if (distances == null) continue;
            if (kind != null) distances[kind] = distances.GetValueOrDefault(kind) + distance;
            else EngineLog.Error("Goal has no specified archetype, ignoring for goal distance breakdown!");
        }
        return total;
    }

    /// <summary>A copy that shares the authored targets and counts on its own.</summary>
    public virtual Goal Clone() => (Goal)MemberwiseClone();

    /// <summary>Keeps the goal in step when an entry of the level gets a stronger factory.</summary>
    public virtual void UpgradeGoals(ILevelTileCell fromCell, BaseFactory toFactory, Match3Level level) { }

    /// <summary>Adds pieces of the factory's kind to the authored targets, and answers the target they joined.</summary>
    public abstract ITargetInterface? AddToGoal(BaseFactory factory, int amount);

    /// <summary>Compares the authored targets with what the level can supply. With <paramref name="fixGoal"/> they take the level's counts.</summary>
    public abstract bool ValidateAgainst(
        IReadOnlyList<Goal?> goals, GoalValidationWrapper otherGoal, bool strict, List<string>? errors, bool fixGoal);

    /// <summary>Writes the class name; a goal's own fields follow.</summary>
    public virtual void SerializeBinary(Stream stream, BinarySerializeData data) =>
        data.WriteStringCache(stream, LevelFileClasses.NameOf(GetType()));

    /// <summary>Reads the goal's own fields; the class name is behind.</summary>
    public virtual void DeserializeBinary(Stream stream, BinarySerializeData data) { }

    public static Goal GenerateFromBinary(Stream stream, BinarySerializeData data)
    {
        var goal = LevelFileClasses.Create<Goal>(data.ReadStringCache(stream), "Unable to find goal type ", "Unable to create goal of type ");
        goal.DeserializeBinary(stream, data);
        return goal;
    }

    /// <summary>Counts a tile that is matched or taken off the board.</summary>
    void CheckCollectTile(Tile tile)
    {
        if (GetTargets().Length > 0) GetTargetOfRemoved(tile)?.Count(tile);
    }
}
