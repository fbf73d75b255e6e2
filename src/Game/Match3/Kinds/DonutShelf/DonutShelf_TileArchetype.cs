namespace Lumavale.Match3;

public class DonutShelf_TileArchetype : TileArchetype<DonutShelf_Tile>
{
    public DonutShelf_CellFactory? CellFactory { get; set; }

    /// <summary>The donuts still on the shelf of this one.</summary>
    public static int GetCollectablesRemaining(DonutShelf_Tile tile, BoardState board) => throw new NotImplementedException();
}
