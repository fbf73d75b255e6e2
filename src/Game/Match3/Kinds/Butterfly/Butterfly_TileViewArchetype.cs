namespace Lumavale.Match3.View;

/// <summary>A butterfly beats its wings as it climbs and holds them still as it falls. At the bottom it takes off and flies to the goal itself.</summary>
public class Butterfly_TileViewArchetype : Template_TileViewArchetype<Butterfly_Tile, Component_TileViewData<Butterfly_TemplateReferences>>
{
    protected override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        Butterfly_Tile tile, Component_TileViewData<Butterfly_TemplateReferences> tileView, CancellationToken cancellationToken) =>
        tileView.FlyToGoal(tileView.Component.Animator, Butterfly_TemplateReferences.FlyingState, cancellationToken);

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Butterfly_Tile tile, Component_TileViewData<Butterfly_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        if (tileView.Destroyed) return Task.CompletedTask;
        switch (request.AnimType)
        {
            case BoardAnimations.TileSelected:
                Service.TryGet<HapticService>()?.LightImpact();
                tileView.Component.OnTap();
                return Task.CompletedTask;

            case BoardAnimations.TileFall:
                EventManager.Fire(this, new ButterflyMoveDownEvent());
                tileView.Component.MoveDown();
                break;

            case BoardAnimations.TileShiftPosition:
                EventManager.Fire(this, new ButterflyMoveUpEvent());
                tileView.Component.MoveUp();
                break;

            case BoardAnimations.TileDestroyed: return TakeOff(tile, tileView, cancellationToken);
        }
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    /// <summary>The butterfly keeps its place until this ends; the board does not wait for its flight.</summary>
    async Task TakeOff(Butterfly_Tile tile, Component_TileViewData<Butterfly_TemplateReferences> tileView, CancellationToken token)
    {
        while (tileView.Falling) await Wait.NextFrame(token);
        tileView.EndCurrentAnimation(forceKillTween: false);
        tileView.Destroyed = true;
        tileView.ViewState = ViewState.AnimatingPassive;
        try
        {
            Service.TryGet<HapticService>()?.MediumImpact();
            EventManager.Fire(this, new TileDamagedEvent(tile, 0));
            await tileView.Component.TakeOff(token);
        }
        finally
        {
            // A butterfly that flies to a goal comes to rest when it has arrived there.
            if (!tileView.FliesToGoal) tileView.ViewState = ViewState.AtRest;
        }
    }
}
