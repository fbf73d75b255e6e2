namespace Lumavale.Match3;

public class ConveyorBelt_CellArchetype : CellArchetype<ConveyorBelt_Cell>;
