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
}
