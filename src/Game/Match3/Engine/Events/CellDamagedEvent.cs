namespace Lumavale.Match3;

/// <summary>Hits that sound alike hash alike, whichever cell they met.</summary>
public readonly record struct CellDamagedEvent(Cell Cell, int Health, string CellName)
{
    public override int GetHashCode() => HashCode.Combine(CellName, Health);
}
