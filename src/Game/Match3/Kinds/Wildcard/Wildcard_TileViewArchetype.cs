namespace Lumavale.Match3.View;

/// <summary>A pearl of all colours that turns into a plain piece when it has found its match. Its animation says when the picture changes.</summary>
[NeedsAnimator(States = ["ChangeIdle"], Parameters = ["changedColour"])]
public class Wildcard_TileViewArchetype : Template_TileViewArchetype<StandardColour_Tile, Animator_TileViewData>
{
    /// <summary>Seconds for which the new colour is seen before the match clears.</summary>
    const float RevealPause = .3f;

    static readonly int changedColour = Animator.Hash("changedColour"), changeIdleState = Animator.Hash("ChangeIdle");

    protected override void OnTileCreated(StandardColour_Tile tile, Animator_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (tileView.SceneObject?.GetBelow<Sprite>() is not { } pearl || tileView.SceneObject.GetBelow<AnimatorCallback>() is not { } reveal) return;
        pearl.Picture = BoardUI.ViewLibrary.GetColourTileIcon(TileColour.Wildcard);
        reveal.ClearCallback();
        reveal.Callback += () => pearl.Picture = BoardUI.ViewLibrary.GetColourTileIcon(tile.Colour);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, StandardColour_Tile tile, Animator_TileViewData tileView,
        BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType == Wildcard_TileArchetype.WildcardMatchedAnimEvent) return RunMatchedAnimation(tileView, cancellationToken);
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    static async Task RunMatchedAnimation(Animator_TileViewData tileView, CancellationToken cancellationToken)
    {
        tileView.Animator?.SetBool(changedColour, true);
        await tileView.Animator.WaitForStateAsync(changeIdleState, cancellationToken);
        await Wait.Seconds(RevealPause, cancellationToken);
    }
}
