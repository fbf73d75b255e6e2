namespace Lumavale.Match3;

public class ConveyorBeltTeleport_CellArchetype : CellArchetype<ConveyorBeltTeleport_Cell>;
