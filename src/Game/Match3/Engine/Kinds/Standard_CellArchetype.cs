namespace Lumavale.Match3;

/// <summary>The plain floor.</summary>
[Forgiving]
public class Standard_CellArchetype : CellArchetype<Cell>
{
    public Standard_CellArchetype() => (Tags, RunDestroyAnimation) = ([CellTag.Layout], false);
}
