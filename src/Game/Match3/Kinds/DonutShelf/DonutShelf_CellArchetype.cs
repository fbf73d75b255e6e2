namespace Lumavale.Match3;

/// <summary>The shelf has no rules of its own: its donuts build it and take it down.</summary>
public class DonutShelf_CellArchetype : CellArchetype<DonutShelf_Cell>
{
    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectCells_Goal), 1, ContributionType.Standard, factory);

    protected override string GetCellCode(DonutShelf_Cell cell) => ItemCode + cell.Health;
}
