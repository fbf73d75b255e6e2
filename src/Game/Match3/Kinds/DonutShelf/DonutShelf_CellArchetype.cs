namespace Lumavale.Match3;

public class DonutShelf_CellArchetype : CellArchetype<DonutShelf_Cell>;
