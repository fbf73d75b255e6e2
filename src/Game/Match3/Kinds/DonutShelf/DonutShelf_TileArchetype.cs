namespace Lumavale.Match3;

public class DonutShelf_TileArchetype : TileArchetype<DonutShelf_Tile>
{
    public DonutShelf_CellFactory? CellFactory { get; set; }

    /// <summary>The donuts still on the shelf of this one; none before the shelf stands.</summary>
    public static int GetCollectablesRemaining(DonutShelf_Tile tile, BoardState board) =>
        tile.OwningCellPosition is { } owner && board.Cells[owner] is DonutShelf_Cell { CellShelfPositions: { } shelf }
            ? shelf.Count(position => board.Tiles[position.BoardPosition] is DonutShelf_Tile { HasBeenCollected: false })
            : 0;
}
