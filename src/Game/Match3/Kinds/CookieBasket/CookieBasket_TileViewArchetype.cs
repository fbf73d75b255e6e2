using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A basket gives out its cookies one after the other; each rises above it, rests a moment, and flies to the goal.</summary>
public class CookieBasket_TileViewArchetype : Template_TileViewArchetype<Tile, Component_TileViewData<CookieBasket_TemplateReferences>>
{
    public required Picture GoalIconFlyoutSprite { get; set; }

    public float FlyoutScale { get; set; } = 1;

    /// <summary>The cookie's size while it rises.</summary>
    public Curve InitialScaleCurve { get; set; } = Curve.EaseInOut(0, .5f, 1, 1);

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Tile tile, Component_TileViewData<CookieBasket_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileCollected: return ReleaseCookie(tile, tileView.Component, boardController, cancellationToken);

            case BoardAnimations.TileDestroyed:
                Effects?.SpawnPFX(Match3PFXType.CookieBasketShatter, tileView.Position);
                tileView.Component.Shatter();
                break;

            case BoardAnimations.TileSelected:
                Service.TryGet<HapticService>()?.LightImpact();
                return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
        return Task.CompletedTask;
    }

    async Task ReleaseCookie(Tile tile, CookieBasket_TemplateReferences parts, BoardController boardController, CancellationToken cancellationToken)
    {
        EventManager.Fire(this, new TileCollectedEvent());
        if (boardController.FindTarget(tile) is { } target) BoardUI.GoalUI?.IncrementGoalCount(target);
        await parts.ReleaseCookie(cancellationToken);
        SpawnGoalIconFlyoutAsync(tile, boardController, new()
        {
            Icon = GoalIconFlyoutSprite,
            StartPosition = parts.CookieSpawnTransform.Position,
            StartScale = new(FlyoutScale),
            Match3FlyoutPFXType = Match3FlyoutPFX.MailboxFlyout,
            CancellationToken = cancellationToken,
            CreateObject = true,
            InitialDirection = -Vector2.UnitY,
            StartIntroTime = .25f,
            StartPauseTime = .1f,
            StartIntroOffset = Vector2.UnitY,
            StartIntroPositionCurve = Curve.EaseInOut(0, 0, 1, 1),
            StartIntroScaleCurve = InitialScaleCurve,
        }, incrementGoal: false).Forget("A cookie");
    }
}
