namespace Lumavale.Match3;

public readonly record struct BoardSize(int Width, int Height)
{
    public static readonly BoardSize One = new(1, 1);

    /// <summary>Reads a size that is written as "2 3": width, a blank, height.</summary>
    public static BoardSize Parse(string text)
    {
        var (width, height) = BoardPosition.Parse(text);
        return new(width, height);
    }

    public override string ToString() => $"{Width} x {Height}";
}
