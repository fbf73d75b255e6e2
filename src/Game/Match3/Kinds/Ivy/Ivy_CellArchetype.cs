namespace Lumavale.Match3;

public class Ivy_CellArchetype : CellArchetype<Lock_Cell>;
