namespace Lumavale.Match3;

public class DonutShelf_CellFactory : Standard_CellFactory
{
    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new DonutShelf_Cell(CellArchetype, position, cellShelfPositions: null, Size, Gravity, StartingHealth, entry);

    /// <summary>Makes one shelf under all the positions; the caller puts its cells on the board.</summary>
    public List<DonutShelf_Cell> CreateCells(int layer, IEnumerable<BoardPosition> positions, LevelCell entry = default)
    {
        List<CellPosition> shelf = [.. positions.Select(position => new CellPosition(position, layer))];
        return [.. shelf.Select(position => new DonutShelf_Cell(CellArchetype, position, shelf, Size, Gravity, StartingHealth, entry))];
    }
}
