namespace Lumavale.Match3;

public class PortalReceiver_CellArchetype : CellArchetype<PortalReceiver_Cell>;
