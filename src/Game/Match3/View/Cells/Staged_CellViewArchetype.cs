namespace Lumavale.Match3.View;

/// <summary>
/// A cell whose template has an animator that shows how the cell is worn down, see <see cref="HealthStages"/>. The board does not wait for its end.
/// </summary>
public abstract class Staged_CellViewArchetype<CellType> : Template_CellViewArchetype<CellType, SceneObject_CellViewData> where CellType : Cell
{
    /// <summary>Seconds in which a new cell grows to its size.</summary>
    public float GrowTime { get; set; }

    /// <summary>Lets the animator begin the cell's end, and returns the state that shows it.</summary>
    protected virtual int Break(CellType cell, Animator animator)
    {
        animator.SetHealth(0);
        return HealthStages.Last;
    }

    protected override void OnCellCreated(CellType cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        if (cellView.SceneObject is not { } shown) return;
        shown.Get<Animator>()?.BeginAtHealth(Math.Max(1, cell.Health));
        if (GrowTime <= 0) return;
        shown.LocalScale = default;
        shown.ScaleTo(1, GrowTime).Eased(Ease.OutQuad);
    }

    protected override void OnCellDamaged(CellType cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        if (cell.Health > 0) cellView.SceneObject?.Get<Animator>()?.SetHealth(cell.Health);
    }

    protected override async Task RunCellAnimation(
        CellAnimationEvent request, CellType cell, SceneObject_CellViewData cellView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType != BoardAnimations.CellDestroyed) return;
        cellView.ViewState = ViewState.AnimatingPassive;
        try
        {
            if (cellView.SceneObject?.Get<Animator>() is { } animator) await animator.WaitAnimationCompleteAsync(Break(cell, animator), cancellationToken);
        }
        finally
        {
            cellView.ViewState = ViewState.AtRest;
        }
    }
}
