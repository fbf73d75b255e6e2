using Lumavale.Match3;

namespace Lumavale.Tutorial;

/// <summary>A rectangle of the board, from its upper left cell: "2 3 4 1" is four cells of a row.</summary>
public readonly record struct CellArea(int X, int Y, int Width, int Height)
{
    public static CellArea Parse(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToArray() is [var x, var y, var width, var height]
            ? new(x, y, width, height)
            : throw new FormatException("Four numbers are wanted");

    public static CellArea Around(BoardPosition a, BoardPosition b) =>
        new(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Abs(a.X - b.X) + 1, Math.Abs(a.Y - b.Y) + 1);

    /// <summary>The area in the board's own coordinates, where y runs up.</summary>
    public Box OnBoard => new(X - .5f, .5f - Y - Height, Width, Height);

    public IEnumerable<BoardPosition> Cells()
    {
        for (int x = X; x < X + Width; x++)
            for (int y = Y; y < Y + Height; y++) yield return new(x, y);
    }
}
