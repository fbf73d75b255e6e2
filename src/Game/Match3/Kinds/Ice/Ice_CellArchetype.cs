namespace Lumavale.Match3;

public class Ice_CellArchetype : CellArchetype<Ice_Cell>
{
    /// <summary>The layer in which all ice lies.</summary>
    public const int IceCellLayer = 1;
}
