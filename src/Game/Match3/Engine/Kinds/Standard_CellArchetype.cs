namespace Lumavale.Match3;

/// <summary>The plain floor.</summary>
public class Standard_CellArchetype : CellArchetype<Cell>;
