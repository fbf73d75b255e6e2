namespace Lumavale.Match3.View;

/// <summary>A cell drawn by a copy of an authored template. Each piece gets it as it was authored.</summary>
public class Template_CellViewArchetype<CellType, CellViewType> : SceneObject_CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : SceneObject_CellViewData, new()
{
    SceneObjectRecycler? templateRecycler;

    public SceneObject? Template { get; set; }

    SceneObjectRecycler Recycler => templateRecycler ?? throw new InvalidOperationException($"Template recycler has not been created for {Name}");

    protected override void OnCellViewInit(Cell cell, CellViewData cellView, BoardController boardController)
    {
        if (Template == null) throw new InvalidOperationException($"No template set on {Name}");
        if (BoardContainer.Exists()) templateRecycler = new(Template, BoardContainer) { Restores = true };
    }

    protected override SceneObject GetSceneObject(CellType cell, CellViewType cellView, BoardController boardController) => Recycler.GetNew();

    protected override void DestroySceneObject(CellType cell, CellViewType cellView, BoardController boardController)
    {
        templateRecycler?.Release(cellView.SceneObject);
        cellView.SceneObject = null;
    }

    protected override void ForgetBoard() => templateRecycler = null;
}
