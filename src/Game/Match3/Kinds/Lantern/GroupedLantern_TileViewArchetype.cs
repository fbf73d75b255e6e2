namespace Lumavale.Match3.View;

/// <summary>Each group of lanterns has a look of its own. When all of a group shine they rise, and fly to the goal.</summary>
public class GroupedLantern_TileViewArchetype : Template_TileViewArchetype<GroupedLantern_Tile, Component_TileViewData<Lantern_TemplateReferences>>
{
    /// <summary>Pictures by the number of the group.</summary>
    public required Picture[] LanternGroupSprites { get; set; }

    /// <inheritdoc cref="LanternGroupSprites"/>
    public required Picture[] LitSprites { get; set; }

    protected override void OnTileCreated(
        GroupedLantern_Tile tile, Component_TileViewData<Lantern_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        if (tile.LanternGroup >= LanternGroupSprites.Length)
        {
            throw new InvalidOperationException(
                $"Tile lantern group is {tile.LanternGroup} but there are only {LanternGroupSprites.Length} lantern sprite entries on {this}");
        }
        tileView.Component.Paper.Picture = LanternGroupSprites[tile.LanternGroup];
        tileView.Component.Light.Picture = LitSprites[tile.LanternGroup];
        tileView.Component.SetLit(tile.LanternActive, atOnce: true);
    }

    protected override void OnTileUpdate(GroupedLantern_Tile tile, Component_TileViewData<Lantern_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileUpdate(tile, tileView, boardController);
        tileView.Component.SetLit(tile.LanternActive);
    }

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        GroupedLantern_Tile tile, Component_TileViewData<Lantern_TemplateReferences> tileView, CancellationToken cancellationToken)
    {
        await tileView.Component.WaitUntilItLeaves(cancellationToken);
        return new FlyoutParams { Icon = tileView.Component.Light.Picture, StartPosition = tileView.Component.Light.Object.Position };
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, GroupedLantern_Tile tile, Component_TileViewData<Lantern_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        if (request.AnimType != BoardAnimations.TileDestroyed) return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        tileView.Component.Leave(tileView, cancellationToken);
        return tileView.Component.WaitUntilItLeaves(cancellationToken);
    }
}
