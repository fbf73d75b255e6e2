namespace Lumavale.Match3;

/// <summary>Two bombs go off together; comes before all other messages about it.</summary>
public readonly record struct BombComboExplodeEvent;
