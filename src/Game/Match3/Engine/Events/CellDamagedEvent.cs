namespace Lumavale.Match3;

/// <summary>The hash code leaves out the cell itself, because messages with the same hash code share one sound.</summary>
public readonly record struct CellDamagedEvent(Cell Cell, int Health, string CellName)
{
    public override int GetHashCode() => HashCode.Combine(CellName, Health);
}
