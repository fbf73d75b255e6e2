namespace Lumavale.Match3;

/// <summary>
/// A request to animate a tile. <see cref="Target"/> is a second tile that takes part, such as the one that did the damage. What <see cref="TargetPos"/> means
/// depends on <see cref="AnimType"/>. With an <see cref="AnimTime"/> of 0 the view decides how long it takes.
/// </summary>
public readonly record struct TileAnimationEvent(
    string AnimType, Tile Tile, Tile? Target = null, BoardPosition TargetPos = default, float AnimTime = 0, object? Data = null);
