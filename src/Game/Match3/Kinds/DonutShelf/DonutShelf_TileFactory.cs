namespace Lumavale.Match3;

public class DonutShelf_TileFactory : Standard_TileFactory, ICellCreatorFactory
{
    public required CellFactory CreatedCellFactory { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new DonutShelf_Tile(TileArchetype, position, StartingHealth, Size, CreatedCellFactory, tileGroup: entry.GetParameter<int>(0), entry);

    protected override string? OnValidateParameter(string parameter, int parameterID) =>
        parameterID == 0 ? FindFault<int>(parameter, parameterID) : NoSuchParameter(parameterID);
}
