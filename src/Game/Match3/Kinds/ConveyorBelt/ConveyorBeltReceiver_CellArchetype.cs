namespace Lumavale.Match3;

public class ConveyorBeltReceiver_CellArchetype : CellArchetype<ConveyorBeltReceiver_Cell>;
