namespace Lumavale.Match3.View;

/// <summary>A portal or its receiver, turned to the way in which tiles fall there. The template is drawn for gravity that pulls to the left.</summary>
[NeedsAnimator(Parameters = ["Passed"])]
public class Portal_CellViewArchetype : Template_CellViewArchetype<Cell, SpriteRenderer_CellViewData>
{
    static readonly int passed = Animator.Hash("Passed");

    /// <summary>True for the end where tiles come out. It faces the other way.</summary>
    public bool IsReceiver { get; set; }

    protected override void OnCellCreated(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        if (cellView.SceneObject == null) return;
        int angle = cell.Gravity switch { Direction.Up => 270, Direction.Down => 90, Direction.Right => 180, _ => 0 };
        cellView.SceneObject.LocalRotation = angle + (IsReceiver ? 180 : 0);
    }

    /// <summary>Both ends flare for each tile that passes.</summary>
    protected override Task RunCellAnimation(
        CellAnimationEvent request, Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType != BoardAnimations.CellFilled || cell is not Portal_Cell portal) return Task.CompletedTask;
        Flare(cellView);
        Flare(BoardUI.GetCellViewData(portal.ReceiverCell));
        return Task.CompletedTask;

        static void Flare(CellViewData? end) => (end as SceneObject_CellViewData)?.SceneObject?.Get<Animator>()?.SetTrigger(passed);
    }
}
