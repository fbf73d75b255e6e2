namespace Lumavale.Match3.View;

/// <summary>Ice on the floor: it glitters as it comes, and slides apart in plates.</summary>
[NeedsAnimator(States = ["ANM_O_Ice_Carpet_Break"], Parameters = ["iceCarpetBreak"])]
public class IceCarpet_CellViewArchetype : Staged_CellViewArchetype<Cell>
{
    static readonly int iceCarpetDestroyParameter = Animator.Hash("iceCarpetBreak"), iceCarpetDestroyState = Animator.Hash("ANM_O_Ice_Carpet_Break");

    protected override void OnCellCreated(Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        Effects?.SpawnPFX(Match3PFXType.IceCarpetRevealed, cell.BoardPosition);
        base.OnCellCreated(cell, cellView, boardController);
    }

    protected override int Break(Cell cell, Animator animator)
    {
        Effects?.SpawnPFX(Match3PFXType.IceCarpetDestroyed, cell.BoardPosition);
        animator.SetTrigger(iceCarpetDestroyParameter);
        return iceCarpetDestroyState;
    }
}
