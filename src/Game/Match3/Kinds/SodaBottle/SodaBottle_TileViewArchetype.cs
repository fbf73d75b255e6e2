namespace Lumavale.Match3.View;

/// <summary>A bottle in its colour that points where it will fire, and counts the pieces it still lacks. They fly into it from all over the board.</summary>
public class SodaBottle_TileViewArchetype : Template_TileViewArchetype<SodaBottle_Tile, Animator_TileViewData>
{
    /// <summary>Seconds after which the view ends, even if the explosion has not.</summary>
    const float LongestExplosion = 7;

    public required SodaBottleColour[] Colours { get; set; }

    protected override void OnTileCreated(SodaBottle_Tile tile, Animator_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        var look = Array.Find(Colours, look => look.Colour == tile.Colour) ?? throw new InvalidOperationException($"{Name} has no bottle for {tile.Colour}");
        PartsOf(tileView).OnCreated(tile, look, BoardUI, boardController);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, SodaBottle_Tile tile, Animator_TileViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileSelected:
                Service.TryGet<HapticService>()?.LightImpact();
                PartsOf(tileView).OnTap();
                return Task.CompletedTask;

            case SodaBottle_TileArchetype.ANIM_EVENT_DESTROY_BUILD_UP: return PartsOf(tileView).DestroyTile_BuildUp(cancellationToken);
            case SodaBottle_TileArchetype.ANIM_EVENT_DESTROY_EXPLODE: return Explode(tileView, cancellationToken);
            case BoardAnimations.TileDestroyed: return Task.CompletedTask; // the explosion goes on without the tile
            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
    }

    static async Task Explode(Animator_TileViewData tileView, CancellationToken cancellationToken)
    {
        tileView.ViewState = ViewState.AnimatingPassive;
        try
        {
            await Task.WhenAny(PartsOf(tileView).DestroyTile_Explode(cancellationToken), Wait.Seconds(LongestExplosion, cancellationToken).AsTask());
        }
        finally
        {
            tileView.ViewState = ViewState.AtRest;
        }
    }

    static SodaBottle_TemplateReferences PartsOf(Animator_TileViewData tileView) =>
        tileView.SceneObject?.Get<SodaBottle_TemplateReferences>()
        ?? throw new InvalidOperationException($"A soda bottle's template lacks its {nameof(SodaBottle_TemplateReferences)}");
}

/// <summary>How the bottles of one colour look.</summary>
public sealed class SodaBottleColour
{
    public required TileColour Colour { get; set; }

    public required Picture Bottle { get; set; }

    /// <summary>The bottle as it is about to burst.</summary>
    public required Picture FullBottle { get; set; }

    public required Color TextColor { get; set; }

    /// <summary>The colours of the drops.</summary>
    public required ColorRamp PfxColor { get; set; }
}
