namespace Lumavale.Match3;

/// <summary>
/// A request to animate a tile. <see cref="Target"/> is a second tile that takes part, such as the source of the damage; what
/// <see cref="TargetPos"/> means depends on the name. A time of 0 leaves the length to the view.
/// </summary>
public readonly record struct TileAnimationEvent(
    string AnimType, Tile Tile, Tile? Target = null, BoardPosition TargetPos = default, float AnimTime = 0, object? Data = null);
