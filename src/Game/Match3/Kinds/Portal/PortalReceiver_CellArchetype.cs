namespace Lumavale.Match3;

public class PortalReceiver_CellArchetype : CellArchetype<PortalReceiver_Cell>
{
    protected override string GetCellCode(PortalReceiver_Cell cell) => ItemCode + cell.ReceiverId;
}
