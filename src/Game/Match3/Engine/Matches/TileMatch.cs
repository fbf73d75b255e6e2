namespace Lumavale.Match3;

/// <summary>Tiles of one colour that clear together. Never changes.</summary>
public sealed class TileMatch(
    Tile[] tiles, Tile[]? rowIntersections, Tile[][] rows, TileMatchType matchType, TileColour matchColour, TileSwap? swap)
{
    /// <summary>The tiles in the order in which they were found; never empty.</summary>
    public Tile[] Tiles { get; } = tiles;

    /// <summary>The tiles at which rows cross, one for each crossing row; null when none does.</summary>
    public Tile[]? RowIntersections { get; } = rowIntersections;

    /// <summary>The rows of three or more in the match; empty for a plain square.</summary>
    public Tile[][] Rows { get; } = rows;

    public TileMatchType MatchType { get; } = matchType;

    public TileColour MatchColour { get; } = matchColour;

    /// <summary>The swap that came just before this match; null when there was none. It need not have made the match.</summary>
    public TileSwap? Swap { get; } = swap;

    /// <summary>The position at which a power-up made from this match appears.</summary>
    public BoardPosition CreateNewTilePosition { get; } = FindCreatePosition(tiles, rowIntersections, swap);

    /// <summary>True when the match is large enough to leave a power-up.</summary>
    public bool MatchWillSpawnBooster => Tiles.Length > 3;

    public int LargestRowLength => Rows.Length == 0 ? 0 : Rows.Max(row => row.Length);

    public bool ContainsTileAtPos(BoardPosition position)
    {
        foreach (var tile in Tiles)
            if (tile.Position == position) return true;
        return false;
    }

    public override string ToString() =>
        $"{MatchColour}:{string.Join(",", Tiles.Select(tile => $"({tile.Position.X},{tile.Position.Y})"))}";

    // The tile that the player moved, or else one where rows cross, or else the middle one. If that can't move, the first one that can.
    static BoardPosition FindCreatePosition(Tile[] tiles, Tile[]? rowIntersections, TileSwap? swap)
    {
        var chosen = rowIntersections?[0] ?? tiles[tiles.Length / 2];
        if (swap is { } made) chosen = Array.Find(tiles, tile => made.ContainsPosition(tile.Position)) ?? chosen;
        return (chosen.CanSwap ? chosen : Array.Find(tiles, tile => tile.CanSwap) ?? chosen).Position;
    }
}
