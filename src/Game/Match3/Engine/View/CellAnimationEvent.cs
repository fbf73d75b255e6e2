namespace Lumavale.Match3;

public readonly record struct CellAnimationEvent(string AnimType, Cell Cell, object? Data = null);
