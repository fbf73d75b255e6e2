namespace Lumavale.Match3;

public class Clique_CellArchetype : CellArchetype<Clique_Cell>;
