namespace Lumavale.Match3;

/// <summary>A flyer takes off. With <c>IsCombo</c> it belongs to a combination of the two tiles.</summary>
public record struct HomingBombFiredEvent(
    bool IsCombo = false, Bomb_Tile? ComboTileA = null, Bomb_Tile? ComboTileB = null, bool EventInvokedByHint = false) : IBoosterEvent;
