namespace Lumavale.Match3.View;

/// <summary>
/// Ivy has two looks, which alternate like the squares of a chessboard. It rustles when it is touched or a tile falls through. The animator of the
/// template's first child shows all this; the template's own animator sheds the leaves that a hit takes.
/// </summary>
public class Ivy_CellViewArchetype : Staged_CellViewArchetype<Lock_Cell>
{
    const string IvySelected = "IvySelected";

    static readonly int becomeIvyType1Parameter = Animator.Hash("IsIvy1"), becomeIvyType2Parameter = Animator.Hash("IsIvy2");
    static readonly int tilePassedParameter = Animator.Hash("TilePassed");
    static readonly int animating1State = Animator.Hash("ANM_O_Ivy1_Intro"), animating2State = Animator.Hash("ANM_O_Ivy2_Intro");

    /// <summary>Longest delay in seconds before ivy rustles. The delay is random, so that a column of ivy does not rustle in step.</summary>
    public float IvyMaxRandomWaitTime { get; set; } = .2f;

    protected override void OnCellCreated(Lock_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        GetIvyAnimator(cellView)?.SetTrigger((cell.Position.X + cell.Position.Y) % 2 == 1 ? becomeIvyType1Parameter : becomeIvyType2Parameter);
        bool isMirrored = Chance.Value > .5f;
        foreach (var sprite in cellView.SceneObject?.GetAllBelow<Sprite>() ?? []) sprite.FlipX = isMirrored;
    }

    protected override void OnCellSelected(Lock_Cell cell, SceneObject_CellViewData cellView, IAnimationSettings animationSettings, bool selected, bool wasSwap)
    {
        if (!selected && HasBoard) cell.RunAnimation(new(IvySelected, cell), null, BoardState);
    }

    protected override async Task RunCellAnimation(
        CellAnimationEvent request, Lock_Cell cell, SceneObject_CellViewData cellView, BoardController boardController, CancellationToken cancellationToken)
    {
        var animator = GetIvyAnimator(cellView);
        switch (request.AnimType)
        {
            case BoardAnimations.CellDestroyed:
                Effects?.SpawnPFX(Match3PFXType.IvyDestroy, cell.BoardPosition);
                EventManager.Fire(this, new IvyDestroyedEvent());
                cellView.SceneObject?.SetActive(false);
                break;

            case IvySelected:
                Service.TryGet<HapticService>()?.LightImpact();
                animator?.SetTrigger(tilePassedParameter);
                break;

            case BoardAnimations.CellFilled when animator == null: EngineLog.Error("Couldn't find ivy animator."); break;

            case BoardAnimations.CellFilled when !IsGrowing(animator):
                if (await Wait.Seconds(Chance.Range(0, IvyMaxRandomWaitTime), cancellationToken).OrCancelled()) return;
                if (animator.IsOn && !IsGrowing(animator)) animator.SetTrigger(tilePassedParameter);
                break;
        }
    }

    static bool IsGrowing(Animator animator) => animator.StateHash == animating1State || animator.StateHash == animating2State;

    static Animator? GetIvyAnimator(SceneObject_CellViewData cellView) => cellView.SceneObject is { Children: [var body, ..] } ? body.Get<Animator>() : null;
}
