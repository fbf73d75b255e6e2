/*
 * Gives a cell a scene object with one sprite and keeps the picture in step with the cell's state.
 * OnCellCreated makes the object and stores it with its renderer in the view data, ticks and
 * damage choose the picture anew through Refresh, and OnCellDestroyed removes the object. The
 * sorting settings are shared by the cells of the kind, while object and renderer belong to one
 * view.
 */
using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A cell drawn by one sprite, which the kind chooses by the cell's state.</summary>
public abstract class Sprite_CellViewArchetype<CellType, CellViewType> : CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : SpriteRenderer_CellViewData, new()
{
    public SortingLayer SortingLayer { get; set; }

    public int OrderInLayer { get; set; }

    /// <summary>True when a destroyed cell vanishes at once. Otherwise it stays until its view ends.</summary>
    protected virtual bool VanishesAtOnce => false;

    /// <summary>The cell's picture; null to draw nothing.</summary>
    protected abstract Picture? GetSprite(CellType cell, CellViewType cellView, BoardController boardController);

    protected virtual Color GetColour(CellType cell, CellViewType cellView, BoardController boardController) => Color.White;

    protected override Task RunCellAnimation(
        CellAnimationEvent request, CellType cell, CellViewType cellView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType == BoardAnimations.CellCollected) EventManager.Fire(this, new CellCollectedEvent());
        // A collected cell leaves here as well, since its event is all it needs. The finished task
        // tells a waiting caller that there is nothing to wait for.
        if (request.AnimType != BoardAnimations.CellDestroyed || !VanishesAtOnce) return Task.CompletedTask;
        cellView.ViewState = ViewState.AtRest;
        // Hides the object but keeps it in the view data; OnCellDestroyed removes it.
        cellView.SceneObject?.SetActive(false);
        return Task.CompletedTask;
    }

    protected override void OnCellCreated(CellType cell, CellViewType cellView, BoardController boardController)
    {
        if (!BoardContainer.Exists())
        {
            EngineLog.Info("Cell being created but board UI or Board Container is null. Ignore this log if you just left m3.");
            return;
        }
        cellView.SceneObject = new("Sprite Cell View", BoardContainer) { LocalPosition = MiddleOf(cell) };
        var renderer = cellView.SpriteRenderer = cellView.SceneObject.Add<Sprite>();
        renderer.Picture = GetSprite(cell, cellView, boardController);
        // The tint is chosen once, here. Refresh later changes the picture alone.
        renderer.Tint = GetColour(cell, cellView, boardController);
        renderer.SortingLayer = SortingLayer;
        renderer.Order = OrderInLayer;
    }

    protected override void OnCellTick(CellType cell, CellViewType cellView, BoardController boardController)
    {
        // A view has no object if the board container was gone when the cell was created.
        if (!cellView.SceneObject.Exists()) return;
        Refresh(cell, cellView, boardController);
        cellView.SceneObject.LocalPosition = MiddleOf(cell);
    }

    protected override void OnCellDamaged(CellType cell, CellViewType cellView, BoardController boardController) => Refresh(cell, cellView, boardController);

    protected override void OnCellDestroyed(CellType cell, CellViewType cellView, BoardController boardController)
    {
        cellView.SceneObject?.Destroy();
        cellView.SceneObject = null;
    }

    /// <summary>
    /// Adds half of the size beyond one place, so that the sprite sits in the middle of a larger
    /// cell: 2 by 2 gives an offset of (0.5, 0.5), 1 by 1 gives none.
    /// </summary>
    static Vector2 MiddleOf(Cell cell) => BoardUI.BoardToLocalPosition(cell.BoardPosition) + new Vector2(cell.Size.Width - 1, cell.Size.Height - 1) / 2;

    void Refresh(CellType cell, CellViewType cellView, BoardController boardController)
    {
        if (cellView.SpriteRenderer.Exists()) cellView.SpriteRenderer.Picture = GetSprite(cell, cellView, boardController);
    }
}
