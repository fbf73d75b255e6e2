namespace Lumavale.Match3;

public readonly record struct CellDamagedEvent(Cell Cell, int Health, string CellName);
