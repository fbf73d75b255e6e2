namespace Lumavale.Match3;

public class ConveyorBeltTeleport_CellArchetype : CellArchetype<ConveyorBeltTeleport_Cell>
{
    protected override void OnCellSpawned(ConveyorBeltTeleport_Cell cell, Tile? tile, BoardState board) => cell.FindOutputBelt(board);
}
