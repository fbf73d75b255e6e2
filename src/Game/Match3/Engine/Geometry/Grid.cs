namespace Lumavale.Match3;

/// <summary>
/// One value for each position of a board. <see cref="Slots"/> holds them column by column, the order in which every walk over the board goes. An index off the
/// board throws.
/// </summary>
public sealed class Grid<T>(int width, int height)
{
    public readonly int Width = width;
    public readonly int Height = height;
    public readonly T[] Slots = new T[width * height];

    public T this[int x, int y]
    {
        get => Slots[Index(x, y)];
        set => Slots[Index(x, y)] = value;
    }

    public T this[BoardPosition position]
    {
        get => Slots[Index(position.X, position.Y)];
        set => Slots[Index(position.X, position.Y)] = value;
    }

    public bool Contains(BoardPosition position) => (uint)position.X < (uint)Width && (uint)position.Y < (uint)Height;

    public Grid<T> Clone()
    {
        var copy = new Grid<T>(Width, Height);
        Slots.CopyTo(copy.Slots, 0);
        return copy;
    }

    public BoardPosition PositionOf(int slot) => new(slot / Height, slot % Height);

    int Index(int x, int y)
    {
        // A wrong x leads out of the array, which throws by itself.
        if ((uint)y >= (uint)Height) throw new ArgumentOutOfRangeException(nameof(y), $"({x}, {y}) is off a board of {Width} x {Height}");
        return x * Height + y;
    }
}
