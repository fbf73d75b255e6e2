namespace Lumavale.Match3;

/// <summary>
/// The rules of a kind of cell, as the board calls them. Kinds derive from <see cref="CellArchetype{T}"/>, whose hooks get the kind's own class of cell.
/// </summary>
public abstract class BaseCellArchetype : BaseArchetype
{
    protected BaseCellArchetype() => HomingTargetPriority = 1;

    /// <summary>True when a tile can rest on the cell, as on a floor; false for a lock.</summary>
    public bool AllowTiles { get; set; } = true;

    /// <summary>True when tiles fall through the cell without resting in it.</summary>
    public bool AllowFall { get; set; }

    /// <summary>True when matches and power-ups hurt the cell.</summary>
    public bool TakesGeneralDamage { get; set; }

    /// <summary>True when the rules of other kinds can hurt the cell.</summary>
    public bool TakesDamageFromArchetypeSources { get; set; }

    /// <summary>For the check of a level's goals: true when each cell that the level places supplies one piece. In play it changes nothing.</summary>
    public bool CollectGoalWhenDestroyed { get; set; }

    /// <summary>True when tiles may leave the cell in another direction than down.</summary>
    public bool HasNonStandardGravity { get; set; }

    public bool RunDestroyAnimation { get; set; } = true;

    public List<CellTag> Tags { get; set; } = [];

    public bool HasTag(CellTag tag) => Tags.Contains(tag);

    /// <summary>True when the cell takes hold of each tile that comes into it, so that the player can't use the tile.</summary>
    public virtual bool HoldsTiles(Cell cell) => false;

    /// <summary>True when the cell keeps all hits off the other cells at its position.</summary>
    public virtual bool ShieldsCells(Cell cell) => false;

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry)
    {
        int contribution = CollectGoalWhenDamaged && factory is Standard_CellFactory standard ? standard.StartingHealth
            : CollectGoalWhenDestroyed ? 1
            : 0;
        return contribution == 0 ? null : new(typeof(CollectCells_Goal), contribution, ContributionType.Standard, factory);
    }

    public abstract string GetItemCode(Cell cell);

    /// <summary>The position to which a tile falls from this cell.</summary>
    public abstract BoardPosition GetFallPosition(Cell cell, BoardState board);

    public abstract void OnSpawned(Cell cell, Tile? tile, BoardState board);

    /// <summary>Called when a tile falls here from another cell, even if it falls on. Only the lowest cell at a position hears of it.</summary>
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

    /// <summary>Called twice for each move: in the first tick after it, and when the board comes to rest.</summary>
    public abstract void TellTurn(Cell cell, BoardState board);

    /// <summary>Adds the positions where a hit brings the goal for this cell closer.</summary>
    public abstract void GetGoalDestroyPositions(Cell cell, BoardState board, List<GoalDestroyInfo> positions);

    public abstract int GetGoalDistance(Cell cell, BoardState board);
}
