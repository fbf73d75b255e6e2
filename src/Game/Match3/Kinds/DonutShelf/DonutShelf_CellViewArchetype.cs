namespace Lumavale.Match3.View;

/// <summary>The cell that owns a shelf draws all of it into one map, so that it can shake as one. Each row has its own ledge.</summary>
public class DonutShelf_CellViewArchetype : BaseTileMap_CellViewArchetype<DonutShelf_Cell, SceneObject_CellViewData>
{
    public SortingLayer SortingLayer { get; set; }

    public int OrderInLayer { get; set; }

    /// <summary>Four pictures: alone in its row, the right end, the left end, between two others.</summary>
    public required Picture[] DonutBackgroundRuleTile { get; set; }

    public DonutShake Shake { get; set; } = new();

    protected override void OnCellCreated(DonutShelf_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        if (cell.Position != cell.OwningCellPosition || cell.CellShelfPositions is not { } shelf) return;
        var map = cell.TileMap ?? CreateTileMap(SortingLayer, OrderInLayer);
        cell.SetTileMap(map);
        cell.SetTileMapShakeParams(Shake);
        foreach (var place in shelf)
        {
            int neighbours = (shelf.Contains(place with { X = place.X - 1 }) ? 1 : 0) + (shelf.Contains(place with { X = place.X + 1 }) ? 2 : 0);
            map.Set(place.X, -place.Y, DonutBackgroundRuleTile[neighbours]);
        }
    }

    protected override Task RunCellAnimation(
        CellAnimationEvent request, DonutShelf_Cell cell, SceneObject_CellViewData cellView,
        BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType != BoardAnimations.CellDestroyed) return Task.CompletedTask;
        Effects?.SpawnPFX(Match3PFXType.DonutStandDestroyed, cell.BoardPosition);
        EventManager.Fire(this, new DonutStandDestroyedEvent());
        return Task.CompletedTask;
    }
}
