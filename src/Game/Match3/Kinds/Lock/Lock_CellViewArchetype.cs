namespace Lumavale.Match3.View;

/// <summary>
/// A padlock over a tile. The animator on the template's first child has a state for each hit: "Unlock 3" leaves two hits to go, "Unlock 1" opens the
/// lock. Only after that does the goal show the lock as counted.
/// </summary>
[NeedsAnimator(States = ["Unlock 1", "Unlock 2", "Unlock 3"], Parameters = ["Unlock 1", "Unlock 2", "Unlock 3", "Tapped"])]
public class Lock_CellViewArchetype : Template_CellViewArchetype<Lock_Cell, SceneObject_CellViewData>
{
    const string LockSelected = "LockSelected";

    static readonly int unlock1PropId = Animator.Hash("Unlock 1");
    static readonly int unlock2PropId = Animator.Hash("Unlock 2");
    static readonly int unlock3PropId = Animator.Hash("Unlock 3");
    static readonly int tappedTriggerId = Animator.Hash("Tapped");

    protected override void OnCellCreated(Lock_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        if (GetLockAnimator(cellView) is not { } animator || StateOf(cell.Health) is not { } state) return;
        animator.SetBool(state, true);
        animator.Play(state, normalizedTime: 1);
    }

    protected override void OnCellDamaged(Lock_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        if (cellView.SceneObject.Exists()) Effects?.SpawnPFX(Match3PFXType.ChainDestroy, cellView.SceneObject.LocalPosition);
    }

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        Lock_Cell cell, SceneObject_CellViewData cellView, CancellationToken cancellationToken)
    {
        await GetLockAnimator(cellView).WaitAnimationCompleteAsync(unlock1PropId, cancellationToken);
        return null;
    }

    /// <summary>Shakes the lock when the player has touched its tile and let go.</summary>
    protected override void OnCellSelected(Lock_Cell cell, SceneObject_CellViewData cellView, IAnimationSettings animationSettings, bool selected, bool wasSwap)
    {
        if (!selected && HasBoard) cell.RunAnimation(new(LockSelected, cell), null, BoardState);
    }

    protected override async Task RunCellAnimation(
        CellAnimationEvent request, Lock_Cell cell, SceneObject_CellViewData cellView, BoardController boardController, CancellationToken cancellationToken)
    {
        var animator = GetLockAnimator(cellView);
        switch (request.AnimType)
        {
            case Lock_CellArchetype.LockDamagedAnim:
                EventManager.Fire(this, new LockDamagedEvent());
                SetStage(animator, cell.Health);
                await WaitForStage(animator, cell, cancellationToken);
                break;

            case LockSelected:
                Service.TryGet<HapticService>()?.LightImpact();
                animator?.SetTrigger(tappedTriggerId);
                break;

            case BoardAnimations.CellDestroyed:
                cellView.ViewState = ViewState.AnimatingPassive;
                try
                {
                    SetStage(animator, 0);
                    await animator.WaitAnimationCompleteAsync(unlock1PropId, cancellationToken);
                }
                finally
                {
                    cellView.ViewState = ViewState.AtRest;
                }
                break;

            default:
                await base.RunCellAnimation(request, cell, cellView, boardController, cancellationToken);
                break;
        }
    }

    /// <summary>
    /// Ends when the hit has been shown or another one has come. A lock with more than two hits left looks as before, so there is nothing to wait for.
    /// </summary>
    static async Task WaitForStage(Animator? animator, Lock_Cell cell, CancellationToken cancellationToken)
    {
        int health = cell.Health;
        if (StateOf(health) is not { } state) return;
        using var stage = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken);
        var animation = Show();
        while (!animation.IsCompleted)
        {
            if (cell.Health != health) stage.Cancel();
            await Wait.NextFrame();
        }
        await animation;

        async Task Show()
        {
            // The game goes on while "Unlock 3" still plays.
            if (health == 2) await animator.WaitForStateAsync(state, stage.Token);
            else await animator.WaitAnimationCompleteAsync(state, stage.Token);
        }
    }

    static void SetStage(Animator? animator, int health)
    {
        animator?.SetBool(unlock3PropId, health == 2);
        animator?.SetBool(unlock2PropId, health == 1);
        animator?.SetBool(unlock1PropId, health == 0);
    }

    static int? StateOf(int health) => health switch { 2 => unlock3PropId, 1 => unlock2PropId, _ => null };

    static Animator? GetLockAnimator(SceneObject_CellViewData cellView) =>
        cellView.SceneObject is { Children: [var body, ..] } shown && shown.Exists() ? body.Get<Animator>() : null;
}
