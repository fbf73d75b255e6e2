/*
 * Turns a bush's animation requests into effects. A hit sets the animator to the number of roses
 * left and throws leaves or blossoms, destruction plays the burst, and the petal request hides the
 * bush and scatters blossoms over the places marked in its data. Burst leaves the view in
 * AnimatingPassive and Scatter brings it to rest, so the petal request has to follow the
 * destruction.
 */
namespace Lumavale.Match3.View;

/// <summary>A bush shows a rose for each hit that it still takes. Then it bursts, and blossoms sail to where its petals will lie.</summary>
public class Bush_TileViewArchetype : Template_TileViewArchetype<Bush_Tile, SceneObject_TileViewData>
{
    /// <summary>With fewer roses than this, a hit throws blossoms instead of leaves.</summary>
    const int FewRoses = 3;

    protected override void OnTileCreated(Bush_Tile tile, SceneObject_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        // PartsOf throws without a scene object, so a view that has none is skipped.
        if (tileView.SceneObject.Exists()) PartsOf(tileView).Animator.BeginAtHealth(tile.CollectablesRemaining);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Bush_Tile tile, SceneObject_TileViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileCollected: ShowHit(tile, PartsOf(tileView)); break;
            case BoardAnimations.TileDestroyed: Burst(tile, tileView); break;
            case Bush_TileArchetype.SpawnPetalsEvent: return Scatter(request.Data as bool[,], tile, tileView, cancellationToken);
            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
        return Task.CompletedTask;
    }

    void ShowHit(Bush_Tile tile, Bush_TemplateReferences parts)
    {
        int left = tile.CollectablesRemaining;
        EventManager.Fire(this, new TileDamagedEvent(tile, left));
        EventManager.Fire(this, new TileCollectedEvent());
        parts.Animator.SetHealth(left);
        // With 3 roses left the hit throws leaves, with 2 or 1 blossoms, and with 0 neither,
        // because Burst plays both.
        if (left >= FewRoses) parts.PlayLeavesPFX();
        else if (left > 0) parts.PlayFlowersPFX();
    }

    void Burst(Bush_Tile tile, SceneObject_TileViewData tileView)
    {
        tileView.ViewState = ViewState.AnimatingPassive; // the view outlasts the tile, because the petals start from it
        tileView.Destroyed = true;
        EventManager.Fire(this, new TileDamagedEvent(tile, 0));
        EventManager.Fire(this, new BushBurstEvent());
        Service.TryGet<HapticService>()?.MediumImpact();
        var parts = PartsOf(tileView);
        parts.PlayDestroyPFX();
        parts.PlayLeavesPFX();
        parts.PlayFlowersPFX();
    }

    static async Task Scatter(bool[,]? places, Bush_Tile tile, SceneObject_TileViewData tileView, CancellationToken cancellationToken)
    {
        // Pieces need not wait for the petals.
        tile.StopTrackingAnimation();
        try
        {
            var parts = PartsOf(tileView);
            // Hides the bush alone: the petals are created below its parent, so they stay visible.
            parts.Object.SetActive(false);
            if (places != null) await parts.PlayPetalsScatterPFX(places, cancellationToken);
        }
        finally
        {
            // Reached after a cancellation or failure too, so the view does not stay in the state
            // that Burst gave it.
            tileView.ViewState = ViewState.AtRest;
        }
    }

    static Bush_TemplateReferences PartsOf(SceneObject_TileViewData tileView) =>
        tileView.SceneObject?.Get<Bush_TemplateReferences>() ?? throw new InvalidOperationException("Could not get bush refs off the _tile view game object");
}
