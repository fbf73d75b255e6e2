namespace Lumavale.Match3;

/// <summary>The plain floor.</summary>
[Forgiving]
public class Standard_CellArchetype : CellArchetype<Cell>;
