namespace Lumavale.Match3;

/// <summary>A carpet that a match on it spreads.</summary>
public class SpreadablePetal_CellArchetype : CellArchetype<Cell>
{
    public required CellFactory SpreadablePetalFactory { get; set; }
}
