namespace Lumavale.Match3;

/// <summary>A power-up goes off or, with <see cref="IsCombo"/>, a combination; then <see cref="BombType"/> means nothing.</summary>
public readonly record struct BombExplodeEvent(string? ComboId, ComboType ComboType, BombType BombType, bool IsCombo);
