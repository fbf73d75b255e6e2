namespace Lumavale.Match3;

/// <summary>Marks the belt at which the pieces of the <see cref="ConveyorBeltTeleport_Cell"/> with the same id come out.</summary>
public class ConveyorBeltReceiver_CellArchetype : CellArchetype<ConveyorBeltReceiver_Cell>;
