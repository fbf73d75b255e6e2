namespace Lumavale.Match3;

public class PoliceTape_CellArchetype : CellArchetype<Lock_Cell>;
