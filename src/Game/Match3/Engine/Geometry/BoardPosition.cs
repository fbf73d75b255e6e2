namespace Lumavale.Match3;

/// <summary>A place on the board. X grows to the right, Y grows downward; row 0 is the top row.</summary>
public readonly record struct BoardPosition(int X, int Y)
{
    /// <summary>The result of a search that finds no position.</summary>
    public static readonly BoardPosition None = new(-1, -1);

    public static BoardPosition operator +(BoardPosition a, BoardPosition b) => new(a.X + b.X, a.Y + b.Y);

    public static BoardPosition operator -(BoardPosition a, BoardPosition b) => new(a.X - b.X, a.Y - b.Y);

    public static implicit operator BoardPosition((int X, int Y) position) => new(position.X, position.Y);

    /// <summary>Reads a position that is written as "3 0": X, a blank, Y.</summary>
    public static BoardPosition Parse(string text) =>
        text.Split(' ') is [var x, var y] ? new(int.Parse(x), int.Parse(y)) : throw new FormatException($"\"{text}\" are not two numbers");

    /// <summary>True for the four orthogonal neighbours.</summary>
    public bool IsNextTo(BoardPosition other) => Math.Abs(X - other.X) + Math.Abs(Y - other.Y) == 1;

    /// <summary>True for positions in the rectangle between the two corners, the corners included.</summary>
    public bool IsWithin(BoardPosition min, BoardPosition max) => X >= min.X && Y >= min.Y && X <= max.X && Y <= max.Y;

    public override string ToString() => $"({X}, {Y})";
}
