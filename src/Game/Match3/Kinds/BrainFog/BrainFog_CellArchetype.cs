namespace Lumavale.Match3;

public class BrainFog_CellArchetype : CellArchetype<BrainFog_Cell>;
