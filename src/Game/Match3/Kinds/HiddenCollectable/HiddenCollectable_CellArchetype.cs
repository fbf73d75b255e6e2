namespace Lumavale.Match3;

/// <summary>Lies under a carpet and is collected when all of it is uncovered.</summary>
public class HiddenCollectable_CellArchetype : CellArchetype<Cell>;
