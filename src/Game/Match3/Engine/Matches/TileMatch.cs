namespace Lumavale.Match3;

/// <summary>Tiles of one colour that clear together. Never changes.</summary>
public sealed class TileMatch(
    Tile[] tiles, Tile[]? rowIntersections, Tile[][] rows, TileMatchType matchType, TileColour matchColour, TileSwap? swap)
{
    /// <summary>In the order in which they were found; never empty.</summary>
    public Tile[] Tiles { get; } = tiles;

    /// <summary>The tiles from which crossing rows branch off, one entry for each such row.</summary>
    public Tile[]? RowIntersections { get; } = rowIntersections;

    /// <summary>The rows of three or more in the match; a plain square has none.</summary>
    public Tile[][] Rows { get; } = rows;

    public TileMatchType MatchType { get; } = matchType;

    public TileColour MatchColour { get; } = matchColour;

    public TileSwap? Swap { get; } = swap;

    /// <summary>Where a power-up made from this match stands.</summary>
    public BoardPosition CreateNewTilePosition { get; } = FindCreatePosition(tiles, rowIntersections, swap);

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

    // On the tile that the player moved, else where rows cross, else in the middle; and always on a tile that can move.
    static BoardPosition FindCreatePosition(Tile[] tiles, Tile[]? rowIntersections, TileSwap? swap)
    {
        var chosen = rowIntersections?[0] ?? tiles[tiles.Length / 2];
        if (swap is { } made) chosen = Array.Find(tiles, tile => made.ContainsPosition(tile.Position)) ?? chosen;
        return (chosen.CanSwap ? chosen : Array.Find(tiles, tile => tile.CanSwap) ?? chosen).Position;
    }
}
