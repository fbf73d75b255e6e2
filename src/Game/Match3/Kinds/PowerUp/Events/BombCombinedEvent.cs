namespace Lumavale.Match3;

/// <summary>Two power-ups were swapped and become a combination. The sender is the one that the player moved.</summary>
public readonly record struct BombCombinedEvent(
    BombType BombA, BombType BombB, string ComboId, ComboType ComboType, BoardPosition RootBombPosition, BoardPosition DraggedBombPosition);
