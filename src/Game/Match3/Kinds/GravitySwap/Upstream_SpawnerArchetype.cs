namespace Lumavale.Match3;

/// <summary>For boards whose gravity turns: of its entries, only those give pieces at which the flow begins now.</summary>
public class Upstream_SpawnerArchetype : RandomColour_SpawnerArchetype
{
    protected override bool CanSpawnTile(RandomColour_Spawner spawner, BoardPosition position, BoardState board) =>
        board.Positioning.GetCellAtPosition(position) is { } cell
        && !board.Positioning.CellExistsAtPosition(position - DirectionUtils.GetDirectionVector(cell.Gravity));
}
