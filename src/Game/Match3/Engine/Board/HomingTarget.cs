namespace Lumavale.Match3;

/// <summary>A position at which homing flyers aim, and the tile there if it must be that one. Two targets with the same position and tile are equal.</summary>
public sealed class HomingTarget(BoardPosition position, Tile? tile) : IEquatable<HomingTarget>
{
    public BoardPosition TargetPos { get; } = position;

    public Tile? TargetTile { get; } = tile;

    /// <summary>Number of flyers that aim here.</summary>
    public int TotalSimaltaniousTargets { get; set; } = 1;

    /// <summary>The same target on a copy of the board.</summary>
    public HomingTarget Clone(BoardState copy) =>
        new(TargetPos, TargetTile == null ? null : copy.GetTileFromTileId(TargetTile.TileId)) { TotalSimaltaniousTargets = TotalSimaltaniousTargets };

    public bool Equals(HomingTarget? other) => other != null && TargetPos == other.TargetPos && TargetTile == other.TargetTile;

    public override bool Equals(object? obj) => Equals(obj as HomingTarget);

    public override int GetHashCode() => TargetTile == null ? 0 : unchecked(LayoutHash.Of(TargetPos) * 31 + (int)TargetTile.TileId);

    public override string ToString() => $"{nameof(HomingTarget)}, ({TargetPos}, target tile: {TargetTile?.ToString() ?? "NULL"})";
}
