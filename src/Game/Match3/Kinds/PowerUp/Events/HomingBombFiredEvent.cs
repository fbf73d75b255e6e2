namespace Lumavale.Match3;

/// <summary>A flyer takes off: that of one power-up or, with both tiles, of a combination.</summary>
public record struct HomingBombFiredEvent(
    bool IsCombo = false, Bomb_Tile? ComboTileA = null, Bomb_Tile? ComboTileB = null, bool EventInvokedByHint = false) : IBoosterEvent;
