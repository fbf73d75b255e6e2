namespace Lumavale.Match3;

public class Portal_CellArchetype : CellArchetype<Portal_Cell>;
