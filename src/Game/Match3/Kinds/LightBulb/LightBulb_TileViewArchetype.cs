namespace Lumavale.Match3.View;

/// <summary>A box with a bulb for each hit, all glowing in the colour that is wanted. The goals count each bulb as it pops.</summary>
public class LightBulb_TileViewArchetype : Template_TileViewArchetype<LightBulb_Tile, Component_TileViewData<LightBulb_TemplateReferences>>
{
    /// <summary>Seconds for which the box outlasts its last bulb.</summary>
    public float DestroyDelay { get; set; } = .2f;

    protected override void OnTileCreated(LightBulb_Tile tile, Component_TileViewData<LightBulb_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.Component.UpdateColour(tile.Colour, BoardUI.ViewLibrary.GetColourTileIcon(tile.Colour), immediate: true);
        tileView.Component.ShowBulbs(tile.Health, immediate: true);
    }

    protected override async Task RunTileAnimation(
        TileAnimationEvent request, LightBulb_Tile tile, Component_TileViewData<LightBulb_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        var parts = tileView.Component;
        switch (request.AnimType)
        {
            case LightBulb_TileArchetype.ColourChangeAnimation:
                parts.UpdateColour(tile.Colour, BoardUI.ViewLibrary.GetColourTileIcon(tile.Colour), immediate: false);
                break;
            case BoardAnimations.TileCollected: parts.ShowBulbs(tile.Health, immediate: false); break;
            case BoardAnimations.TileSelected: parts.TapBox(); break;

            case BoardAnimations.TileDestroyed:
                await Wait.Seconds(DestroyDelay, cancellationToken);
                parts.DestroyBox();
                EventManager.Fire(this, new LightBulbBoxShatteredEvent());
                break;

            default: await base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken); break;
        }
    }
}
