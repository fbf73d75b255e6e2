namespace Lumavale.Match3;

public class IceCarpet_CellArchetype : CellArchetype<Cell>;
