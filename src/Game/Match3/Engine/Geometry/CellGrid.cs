namespace Lumavale.Match3;

/// <summary>
/// The cells of a board: a stack of <see cref="Layers"/> slots at each position, lowest layer first. <see cref="Slots"/> holds the stacks one after another,
/// column by column.
/// </summary>
public sealed class CellGrid(int width, int height, int layers)
{
    public readonly int Width = width;
    public readonly int Height = height;
    public readonly int Layers = layers;
    public readonly Cell?[] Slots = new Cell?[width * height * layers];

    public Cell? this[int x, int y, int layer]
    {
        get => Slots[Index(x, y, layer)];
        set => Slots[Index(x, y, layer)] = value;
    }

    public Cell? this[CellPosition position]
    {
        get => this[position.X, position.Y, position.Layer];
        set => this[position.X, position.Y, position.Layer] = value;
    }

    /// <summary>
    /// The stack of cells at a position, lowest layer first; an entry is null where its layer is empty. The span is empty for a position off the board.
    /// </summary>
    public ReadOnlySpan<Cell?> At(BoardPosition position) =>
        (uint)position.X < (uint)Width && (uint)position.Y < (uint)Height
            ? Slots.AsSpan((position.X * Height + position.Y) * Layers, Layers)
            : default;

    int Index(int x, int y, int layer)
    {
        // A wrong x leads out of the array, which throws by itself.
        if ((uint)y >= (uint)Height || (uint)layer >= (uint)Layers)
            throw new ArgumentOutOfRangeException(nameof(y), $"({x}, {y}, {layer}) is off a board of {Width} x {Height} x {Layers}");
        return (x * Height + y) * Layers + layer;
    }
}
