namespace Lumavale.Match3;

public class Curtain_CellArchetype : CellArchetype<Curtain_Cell>;
