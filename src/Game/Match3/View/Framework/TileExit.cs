namespace Lumavale.Match3.View;

/// <summary>The last animation of a tile's view. The board goes on meanwhile, and keeps the view until it is over.</summary>
static class TileExit
{
    /// <param name="lastState">Whoever calls has set the parameter that leads there.</param>
    public static void ShowExit(this TweenTransform_TileViewData tileView, Animator? animator, int lastState, CancellationToken cancellationToken)
    {
        tileView.EndCurrentAnimation(false);
        (tileView.Destroyed, tileView.ViewState) = (true, ViewState.AnimatingPassive);
        Show().Forget($"The end of {animator}");

        async Task Show()
        {
            await animator.WaitAnimationCompleteAsync(lastState, cancellationToken);
            tileView.ViewState = ViewState.AtRest;
        }
    }

    /// <summary>For pieces that fly to their goal themselves, as soon as the animator is in the state.</summary>
    public static async ValueTask<FlyoutParams?> FlyToGoal(this SceneObject_TileViewData tileView, Animator? animator, int flyingState, CancellationToken cancellationToken)
    {
        tileView.FliesToGoal = true;
        await animator.WaitForStateAsync(flyingState, cancellationToken);
        return tileView.Fly();
    }

    /// <summary>The flight of the object itself, after which the view may go.</summary>
    public static FlyoutParams Fly(this SceneObject_TileViewData tileView) => new()
    {
        StartPosition = tileView.SceneObject!.Position,
        OverridePositionSetter = (position, rotation, scale, _, _, _) =>
        {
            if (tileView.SceneObject is not { Parent: { } board } flying) return;
            (tileView.Position, tileView.Scale, flying.Rotation) = (board.ToLocal(position), scale, rotation);
        },
        Ended = () =>
        {
            tileView.SceneObject?.SetActive(false);
            tileView.ViewState = ViewState.AtRest;
        },
    };
}
