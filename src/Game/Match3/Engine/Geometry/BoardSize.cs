namespace Lumavale.Match3;

public readonly record struct BoardSize(int Width, int Height)
{
    public static readonly BoardSize One = new(1, 1);

    public override string ToString() => $"{Width} x {Height}";
}
