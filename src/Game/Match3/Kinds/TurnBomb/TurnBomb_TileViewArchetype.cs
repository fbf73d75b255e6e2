namespace Lumavale.Match3.View;

/// <summary>An alarm clock in its colour that shows its count. At zero it flies ringing to the moves counter and bursts there.</summary>
public class TurnBomb_TileViewArchetype : Template_TileViewArchetype<TurnBomb_Tile, Component_TileViewData<TurnBomb_TemplateReferences>>
{
    static readonly int timerChangedTrigger = Animator.Hash("timerChanged");
    static readonly int lastTurnParameter = Animator.Hash("lastTurn");
    static readonly int explodingParameter = Animator.Hash("exploding");
    static readonly int explodedParameter = Animator.Hash("exploded");
    static readonly int explodingState = Animator.Hash("Exploding");
    static readonly int destroyedState = Animator.Hash("Destroyed");

    public required TurnBombColour[] Colours { get; set; }

    protected override void OnTileCreated(TurnBomb_Tile tile, Component_TileViewData<TurnBomb_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        tileView.Component.OnCreated(tile, Array.Find(Colours, look => look.Colour == tile.Colour) ?? throw new InvalidOperationException("Invalid col"));
        tileView.Component.Animator.SetBool(lastTurnParameter, tile.RemainingTurns < 2);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, TurnBomb_Tile tile, Component_TileViewData<TurnBomb_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case TurnBomb_TileArchetype.CountdownAnimEvent:
                tileView.Component.Animator.SetTrigger(timerChangedTrigger);
                tileView.Component.Animator.SetBool(lastTurnParameter, tile.RemainingTurns < 2);
                return Task.CompletedTask;
            case TurnBomb_TileArchetype.ExplodeAnimEvent: return Explode(tileView, cancellationToken);
            case BoardAnimations.TileDestroyed when !tile.GoalCollectable: return Task.CompletedTask; // it has burst already
        }
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    async Task Explode(Component_TileViewData<TurnBomb_TemplateReferences> tileView, CancellationToken cancellationToken)
    {
        var animator = tileView.Component.Animator;
        animator.SetBool(explodingParameter, true);
        await animator.WaitForStateAsync(explodingState, cancellationToken);
        await FlyTowardsTurns(tileView.Component.Body, cancellationToken);
        animator.SetBool(explodedParameter, true);
        tileView.ShowExit(animator, destroyedState, cancellationToken);
        await animator.WaitForStateAsync(destroyedState, cancellationToken);
    }

    Task FlyTowardsTurns(SceneObject body, CancellationToken cancellationToken)
    {
        if (Effects is not { } effects || cancellationToken.IsCancellationRequested) return Task.CompletedTask;
        var goals = BoardUI.GoalUI ?? throw new InvalidOperationException("Goal UI is null on match3 boardUI");
        return effects.SpawnFlyoutIcon(new()
        {
            StartPosition = body.Position,
            EndPosition = goals.GetTurnTargetPosition(),
            CancellationToken = cancellationToken,
            OverridePositionSetter = (position, _, _, _, _, _) => body.Position = position,
        });
    }
}
