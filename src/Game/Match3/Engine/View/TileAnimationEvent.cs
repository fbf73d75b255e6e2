namespace Lumavale.Match3;

/// <summary>
/// A request to animate a tile. <see cref="Target"/> is a second tile that takes part, such as the one that did the damage. What <see cref="TargetPos"/> means
/// depends on <see cref="AnimType"/>. <see cref="Data"/> is whatever the kind's rules have to tell its view.
/// </summary>
public readonly record struct TileAnimationEvent(
    string AnimType, Tile Tile, Tile? Target = null, BoardPosition TargetPos = default, float AnimTime = 0, object? Data = null);
