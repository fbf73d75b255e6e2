namespace Lumavale.Match3;

/// <summary>A block of ice. When it breaks, it spreads over its own place and the eight around it.</summary>
public class IceCube_TileArchetype : CarpetLayer_TileArchetype<IceCube_Tile>
{
    public required IceCarpet_CellArchetype IceCarpetArchetype { get; set; }

    protected override Carpet_CellArchetype Carpet => IceCarpetArchetype;

    protected override CellTag CarpetTag => CellTag.IceCarpet;

    protected override int CarpetSide => 3;

    protected override int HiddenCellDistance => 1;

    protected override string CarpetName => "ice carpet";

    protected override (string, string) Events => ("IceCarpetTileCollected", "IceCarpetTileDestroyed");

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectTiles_Goal), 1, ContributionType.Standard, ValidateFactory<IceCube_TileFactory>(factory));

    // A cube takes no hits while it falls through places without floor, where it could not spread.
    protected override bool TakesHits(IceCube_Tile tile, BoardState board) =>
        board.Positioning.GetCellAtPositionUnsafe(tile.Position) is not { CellArchetype.AllowTiles: false };

    protected override bool Replaces(Cell other)
    {
        if (other is not DonutShelf_Cell) EngineLog.Error($"Cell already exists in position for ice carpet spawning: {other}");
        return true;
    }
}
