namespace Lumavale.Match3.View;

/// <summary>Always the same picture, in a map that all cells of the kind share.</summary>
public class SingleTile_CellViewArchetype : TileMap_CellViewArchetype<Cell, CellViewData>
{
    public Picture? Tile { get; set; }

    protected override Picture? GetTile(Cell cell, CellViewData cellView) => Tile;
}
