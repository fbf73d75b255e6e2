namespace Lumavale.Match3.View;

/// <summary>
/// Ice moves with the tile in it. The template's first child is its second layer; the animator cracks and breaks what remains, as the number of hits left
/// ("ObstacleState") falls to 1 and 0.
/// </summary>
[NeedsAnimator(States = ["Health_1", "Health_0"], Parameters = ["ObstacleState"])]
public class Ice_CellViewArchetype : Template_CellViewArchetype<Ice_Cell, SceneObject_CellViewData>
{
    static readonly int healthProp = Animator.Hash("ObstacleState"), crackedState = Animator.Hash("Health_1"), outroState = Animator.Hash("Health_0");

    protected override void OnCellCreated(Ice_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        SetHealth(cell, cellView);
        if (cell.Health == 1) GetAnimator(cellView)?.Play(crackedState, 1);
    }

    protected override void OnCellUpdate(Ice_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        if (cellView.SceneObject is not { } ice || !ice.Exists() || cell.FrozenTile == null) return;
        if (BoardUI.GetTileViewData(cell.FrozenTile) is TweenTransform_TileViewData tileView) (ice.LocalPosition, ice.LocalScale) = (tileView.Position, tileView.Scale);
        ice.Child(0).SetActive(cell.Health > 1);
    }

    protected override void OnCellDamaged(Ice_Cell cell, SceneObject_CellViewData cellView, BoardController boardController) => SetHealth(cell, cellView);

    protected override async Task RunCellAnimation(
        CellAnimationEvent request, Ice_Cell cell, SceneObject_CellViewData cellView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType != BoardAnimations.CellDestroyed) return;
        cellView.ViewState = ViewState.AnimatingPassive;
        try
        {
            Effects?.IncrementGoalUIWithoutFlyout(cell);
            SetHealth(cell, cellView);
            await GetAnimator(cellView).WaitAnimationCompleteAsync(outroState, cancellationToken);
        }
        finally
        {
            cellView.ViewState = ViewState.AtRest;
        }
    }

    static void SetHealth(Ice_Cell cell, SceneObject_CellViewData cellView) => GetAnimator(cellView)?.SetInteger(healthProp, Math.Max(0, cell.Health));

    static Animator? GetAnimator(SceneObject_CellViewData cellView) => cellView.SceneObject?.Get<Animator>();
}
