namespace Lumavale.Match3.View;

/// <summary>All cells of the kind are drawn into one map.</summary>
public abstract class BaseSingleTileMap_CellViewArchetype<CellType, CellViewType> : BaseTileMap_CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : CellViewData, new()
{
    public SortingLayer SortingLayer { get; set; }

    public int OrderInLayer { get; set; }

    /// <summary>The map of the present board.</summary>
    [NotAuthored]
    public TileMap Tilemap { get; set; } = null!;

    protected override void OnCellViewInit(Cell cell, CellViewData cellView, BoardController boardController) =>
        Tilemap = CreateTileMap(SortingLayer, OrderInLayer);
}

/// <summary>Each cell is one picture of the map, which the kind chooses by the cell's state.</summary>
public abstract class TileMap_CellViewArchetype<CellType, CellViewType> : BaseSingleTileMap_CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : CellViewData, new()
{
    /// <summary>The cell's picture; null to leave the place empty.</summary>
    protected abstract Picture? GetTile(CellType cell, CellViewType cellView);

    protected override void OnCellCreated(CellType cell, CellViewType cellView, BoardController boardController) => Set(cell, GetTile(cell, cellView));

    protected override void OnCellDamaged(CellType cell, CellViewType cellView, BoardController boardController) => Set(cell, GetTile(cell, cellView));

    protected override void OnCellDestroyed(CellType cell, CellViewType cellView, BoardController boardController) => Set(cell, null);

    void Set(CellType cell, Picture? picture) => Tilemap.Set(cell.Position.X, -cell.Position.Y, picture);
}
