namespace Lumavale.Match3;

public class Petal_CellArchetype : CellArchetype<Cell>;
