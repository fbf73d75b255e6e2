using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Cells that need no object of their own: they are drawn into tile maps, in which board (x, y) is the cell (x, -y).
/// </summary>
public abstract class BaseTileMap_CellViewArchetype<CellType, CellViewType> : CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : CellViewData, new()
{
    /// <summary>Makes an empty map for the present board.</summary>
    protected TileMap CreateTileMap(SortingLayer sortingLayer, int orderInLayer)
    {
        // A map's position is a corner of its first cell, a place on the board is the middle of one.
        var map = new SceneObject($"{Name}-TileMap", BoardContainer) { LocalPosition = new Vector2(-.5f) }.Add<TileMap>();
        map.SortingLayer = sortingLayer;
        map.Order = orderInLayer;
        return map;
    }
}
