namespace Lumavale.Match3.View;

/// <summary>A pile of pictures: each lost point of health takes one away. If no layer has exactly the cell's health, none is shown.</summary>
public class HealthLayersTileMap_CellViewArchetype : BaseTileMap_CellViewArchetype<Cell, CellViewData>
{
    /// <summary>The maps of the present board, one for each layer.</summary>
    TileMap[] tilemaps = [];

    public HealthLayer[] HealthLayers { get; set; } = [];

    protected override void OnCellViewInit(Cell cell, CellViewData cellView, BoardController boardController) =>
        tilemaps = [.. HealthLayers.Select(layer => CreateTileMap(layer.SortingLayer, layer.OrderInLayer))];

    protected override void OnCellCreated(Cell cell, CellViewData cellView, BoardController boardController)
    {
        if (HasLayer(cell.Health)) Show(cell, cell.Health);
    }

    protected override void OnCellDamaged(Cell cell, CellViewData cellView, BoardController boardController) =>
        Show(cell, HasLayer(cell.Health) ? cell.Health : 0);

    protected override void OnCellDestroyed(Cell cell, CellViewData cellView, BoardController boardController) => Show(cell, 0);

    bool HasLayer(int health) => Array.Exists(HealthLayers, layer => layer.Health == health);

    void Show(Cell cell, int health)
    {
        for (int i = 0; i < tilemaps.Length; i++)
            tilemaps[i].Set(cell.Position.X, -cell.Position.Y, health < HealthLayers[i].Health ? null : HealthLayers[i].Tile);
    }

    public sealed class HealthLayer
    {
        /// <summary>The layer is seen while the cell has at least this health.</summary>
        public int Health { get; set; }

        public Picture? Tile { get; set; }

        public SortingLayer SortingLayer { get; set; }

        public int OrderInLayer { get; set; }
    }
}
