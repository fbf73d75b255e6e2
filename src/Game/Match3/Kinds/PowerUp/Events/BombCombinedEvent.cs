namespace Lumavale.Match3;

/// <summary>Two power-ups were swapped and become a combination. The sender is the one that the player dragged.</summary>
/// <param name="RootBombPosition">The place of the dragged power-up.</param>
/// <param name="DraggedBombPosition">The place of the power-up that was not dragged: since the swap it stands where the drag began.</param>
public readonly record struct BombCombinedEvent(
    BombType BombA, BombType BombB, string ComboId, ComboType ComboType, BoardPosition RootBombPosition, BoardPosition DraggedBombPosition);
