namespace Lumavale.Match3;

/// <summary>
/// The rules of a kind of cell as the board calls them. A kind derives from <see cref="CellArchetype{T}"/>, whose hooks receive the
/// kind's own record.
/// </summary>
public abstract class BaseCellArchetype : BaseArchetype
{
    protected BaseCellArchetype() => HomingTargetPriority = 1;

    /// <summary>The cell holds a tile.</summary>
    public bool AllowTiles { get; set; } = true;

    /// <summary>Tiles fall through the cell.</summary>
    public bool AllowFall { get; set; }

    /// <summary>Matches and power-ups hurt the cell.</summary>
    public bool TakesGeneralDamage { get; set; }

    /// <summary>The rules of other kinds hurt the cell.</summary>
    public bool TakesDamageFromArchetypeSources { get; set; }

    /// <summary>A level's entry delivers one piece to a goal; in play every destroyed cell counts.</summary>
    public bool CollectGoalWhenDestroyed { get; set; }

    /// <summary>Tiles may leave the cell another way than down.</summary>
    public bool HasNonStandardGravity { get; set; }

    public bool RunDestroyAnimation { get; set; } = true;

    public List<CellTag> Tags { get; set; } = [];

    public bool HasTag(CellTag tag) => Tags.Contains(tag);

    /// <summary>Takes each tile that comes into the cell out of play.</summary>
    public virtual bool HoldsTiles(Cell cell) => false;

    /// <summary>Keeps all damage off the other cells of its place.</summary>
    public virtual bool ShieldsCells(Cell cell) => false;

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry)
    {
        var contribution = CollectGoalWhenDamaged && factory is Standard_CellFactory standard ? standard.StartingHealth
            : CollectGoalWhenDestroyed ? 1
            : 0;
        return contribution == 0 ? null : new(typeof(CollectCells_Goal), contribution, ContributionType.Standard, factory);
    }

    public abstract string GetItemCode(Cell cell);

    /// <summary>Where a tile on this cell falls next.</summary>
    public abstract BoardPosition GetFallPosition(Cell cell, BoardState board);

    public abstract void OnSpawned(Cell cell, Tile? tile, BoardState board);

    public abstract void OnFilled(Cell cell, Tile tile, BoardState board);

    public abstract void OnMatched(Cell cell, Tile tile, TileMatch match, BoardState board);

    public abstract void OnMatchedAdjacent(Cell cell, Tile matchedTile, BoardState board);

    public abstract void OnDamaged(Cell cell, Tile? tile, BoardState board);

    public abstract void OnDestroyed(Cell cell, Tile? tile, BoardState board);

    public abstract void OnStackedCellDestroyed(Cell cell, Cell stackedCell, Tile? tile, BoardState board);

    public abstract void OnTileDestroyed(Cell cell, Tile tile, BoardState board);

    public abstract void OnRest(Cell cell, BoardState board);

    public abstract void OnRestAfterMove(Cell cell, BoardState board);

    public abstract void OnRestAfterMoveLate(Cell cell, BoardState board);

    public abstract void OnTick(Cell cell, BoardState board);

    /// <summary>Twice for each move: in the first tick after it, and when the board comes to rest.</summary>
    public abstract void TellTurn(Cell cell, BoardState board);

    /// <summary>Adds the positions whose destruction brings this cell closer to a goal.</summary>
    public abstract void GetGoalDestroyPositions(Cell cell, BoardState board, List<GoalDestroyInfo> positions);

    public abstract int GetGoalDistance(Cell cell, BoardState board);
}
