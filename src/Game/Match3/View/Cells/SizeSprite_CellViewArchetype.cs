/*
 * Looks up the picture by the cell's exact width and height in a configured list, and treats a
 * size without an entry as an error.
 */
namespace Lumavale.Match3.View;

/// <summary>A picture for each size of the cell.</summary>
public class SizeSprite_CellViewArchetype : Sprite_CellViewArchetype<Cell, SpriteRenderer_CellViewData>
{
    public SizeSprite[] SizeSprites { get; set; } = [];

    protected override Picture? GetSprite(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController)
    {
        // The first match wins, and sizes are not turned: an entry of 2 by 1 doesn't serve a cell
        // of 1 by 2.
        foreach (var entry in SizeSprites)
            if (entry.Width == cell.Size.Width && entry.Height == cell.Size.Height) return entry.Sprite;
        throw new InvalidOperationException($"No sprite found for cell of size: {cell.Size}");
    }

    public sealed class SizeSprite
    {
        /// <summary>Width in cells.</summary>
        public int Width { get; set; } = 1;

        public int Height { get; set; } = 1;

        public Picture? Sprite { get; set; }
    }
}
