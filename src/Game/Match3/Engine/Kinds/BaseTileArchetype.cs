namespace Lumavale.Match3;

/// <summary>
/// The rules of a kind of tile as the board calls them. A kind derives from <see cref="TileArchetype{T}"/>, whose hooks receive the
/// kind's own record.
/// </summary>
public abstract class BaseTileArchetype : BaseArchetype
{
    public bool CanFall { get; set; } = true;

    /// <summary>Pieces may slide past an obstacle.</summary>
    public bool CanFallDiagonal { get; set; }

    public TileSwapType SwapType { get; set; } = TileSwapType.SwapMatch;

    /// <summary>Seconds added before a rocket hits a piece of the kind.</summary>
    public float RocketDamageTimeOffset { get; set; }

    public bool TakesDamage { get; set; } = true;

    /// <summary>A blast does not spread past a piece of the kind.</summary>
    public bool PreventBombDamagePropogation { get; set; }

    /// <summary>The level screen sends an event for each hit.</summary>
    public bool AutoFireDamagedEvent { get; set; } = true;

    public bool CollectGoalWhenRemoved { get; set; } = true;

    public List<TileTag> Tags { get; set; } = [];

    /// <summary>An area blast hurts a piece of the kind once, however many of its positions it hits.</summary>
    public bool AoEDoesOneDamage { get; set; }

    public TilePriorityType PriorityType { get; set; }

    /// <summary>While no piece is on the board, a goal takes the number still needed as its distance.</summary>
    public bool CanUseGoalCountAsDistance { get; set; } = true;

    /// <summary>The goal distance is counted once for all pieces.</summary>
    public virtual bool HasSharedGoalDistance => false;

    public bool HasTag(TileTag tag) => Tags.Contains(tag);

    /// <summary>For kinds with which it depends on the piece.</summary>
    public virtual bool AoEDoesOneDamageTo(Tile tile) => AoEDoesOneDamage;

    /// <summary>Pieces that share an id are hit as one by a match or a blast.</summary>
    public virtual uint TileIdTrackedByMatchOrDamage(Tile tile) => tile.TileId;

    /// <summary>A level's entry delivers one piece when it is removed, and one for each hit, as the two collect settings say.</summary>
    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry)
    {
        var health = ValidateFactory<TileFactory>(factory).StartingHealth;
        var contribution = (CollectGoalWhenDamaged ? health : 0) + (CollectGoalWhenRemoved ? 1 : 0);
        return contribution == 0 ? null : new(typeof(CollectTiles_Goal), contribution, ContributionType.Standard, factory);
    }

    public abstract bool CanSwap(BoardState board, Tile tile, Tile? other);

    public abstract bool CanTap(Tile tile);

    public abstract string GetItemCode(Tile tile);

    public abstract void OnSpawned(Tile tile, BoardState board);

    public abstract void OnAttemptSwap(Tile tile, Tile? other, BoardState board);

    public abstract void OnSwapped(Tile tile, Tile? other, BoardState board);

    public abstract void OnTapped(Tile tile, BoardState board);

    public abstract void OnFall(Tile tile, BoardPosition previousPosition, BoardState board);

    public abstract void OnFallEnd(Tile tile, BoardState board);

    public abstract void OnMatched(Tile tile, TileMatch match, BoardState board);

    public abstract void OnMatchedAdjacent(Tile tile, Tile matchedTile, TileMatch match, BoardState board);

    public abstract void OnTick(Tile tile, BoardState board);

    public abstract void OnTurn(Tile tile, BoardState board);

    public abstract void OnTurnImmediate(Tile tile, BoardState board);

    public abstract void OnDamaged(Tile tile, int amount, BoardState board);

    public abstract void OnDamagedAdjacent(Tile tile, int amount, BoardState board, Tile damageSource, Tile adjacentTile);

    public abstract void OnDestroyed(Tile tile, BoardState board);

    /// <summary>Adds the positions whose destruction brings this piece closer to a goal.</summary>
    public abstract void GetGoalDestroyPositions(Tile tile, BoardState board, List<GoalDestroyInfo> positions);

    /// <summary>How much work this piece still is for a goal that needs <paramref name="requiredCount"/> of its kind.</summary>
    public abstract int GetGoalDistance(Tile tile, BoardState board, int requiredCount);
}
