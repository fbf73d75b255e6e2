namespace Lumavale.Match3.View;

/// <summary>The last animation of a tile's view. The board goes on meanwhile, and keeps the view until it is over.</summary>
static class TileExit
{
    /// <param name="lastState">The animator's last state. The caller has set the parameter that leads there.</param>
    public static void ShowExit(this TweenTransform_TileViewData tileView, Animator? animator, int lastState, CancellationToken cancellationToken)
    {
        tileView.EndCurrentAnimation(forceKillTween: false);
        tileView.Destroyed = true;
        tileView.ViewState = ViewState.AnimatingPassive;
        Show().Forget($"The end of {animator}");

        async Task Show()
        {
            await animator.WaitAnimationCompleteAsync(lastState, cancellationToken);
            tileView.ViewState = ViewState.AtRest;
        }
    }

    /// <summary>Lets the piece's own object fly to the goal, as soon as the animator is in <paramref name="flyingState"/>.</summary>
    public static async ValueTask<FlyoutParams?> FlyToGoal(
        this SceneObject_TileViewData tileView, Animator? animator, int flyingState, CancellationToken cancellationToken)
    {
        tileView.FliesToGoal = true;
        await animator.WaitForStateAsync(flyingState, cancellationToken);
        return tileView.Fly();
    }

    /// <summary>Makes a flight of the piece's own object. After it the view may end.</summary>
    public static FlyoutParams Fly(this SceneObject_TileViewData tileView) => new()
    {
        StartPosition = tileView.SceneObject!.Position,
        OverridePositionSetter = (position, rotation, scale, _, _, _) =>
        {
            if (tileView.SceneObject is not { Parent: { } board } flying) return;
            tileView.Position = board.ToLocal(position);
            tileView.Scale = scale;
            flying.Rotation = rotation;
        },
        Ended = () =>
        {
            tileView.SceneObject?.SetActive(false);
            tileView.ViewState = ViewState.AtRest;
        },
    };
}
