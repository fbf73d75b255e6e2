using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>Writes a board as rows of text, for authors who want to see how a level begins.</summary>
public static class BoardText
{
    public static string Write(BoardState board) => string.Join('\n', Enumerable.Range(0, board.Tiles.Height).Select(y =>
        string.Concat(Enumerable.Range(0, board.Tiles.Width).Select(x => WritePosition(board, (x, y)).PadRight(3))).TrimEnd()));

    static string WritePosition(BoardState board, BoardPosition position) =>
        board.Tiles[position] is { } tile ? tile.TileArchetype.GetItemCode(tile)
        : board.Positioning.CellCanAcceptTile(position) ? "_"
        : board.Positioning.CellExistsAtPosition(position) ? ":"
        : "#";
}
