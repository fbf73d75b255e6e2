namespace Lumavale.Match3.View;

/// <summary>A lawn. It grows and blossoms where it has just spread.</summary>
[NeedsAnimator(Parameters = ["Spread"])]
public class SpreadablePetal_CellViewArchetype : Template_CellViewArchetype<Cell, SceneObject_CellViewData>
{
    protected override Task RunCellAnimation(
        CellAnimationEvent request, Cell cell, SceneObject_CellViewData cellView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType != BoardAnimations.CellCollected) return Task.CompletedTask;
        cellView.SceneObject?.Get<Animator>()?.SetTrigger("Spread");
        EventManager.Fire(this, new CellCollectedEvent());
        return Task.CompletedTask;
    }
}
