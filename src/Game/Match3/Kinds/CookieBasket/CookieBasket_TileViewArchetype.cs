using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A basket gives out its cookies one after the other; each rises above it, rests a moment, and flies to the goal.</summary>
public class CookieBasket_TileViewArchetype : Template_TileViewArchetype<Tile, Component_TileViewData<CookieBasket_TemplateReferences>>
{
    public float FlyoutScale { get; set; } = 1;

    /// <summary>The cookie's size while it rises.</summary>
    public Curve InitialScaleCurve { get; set; } = Curve.EaseInOut(0, .5f, 1, 1);

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        Tile tile, Component_TileViewData<CookieBasket_TemplateReferences> tileView, CancellationToken cancellationToken)
    {
        await tileView.Component.ReleaseCookie(cancellationToken);
        return new FlyoutParams
        {
            Icon = GoalIconFlyoutSprite,
            StartPosition = tileView.Component.CookieSpawnTransform.Position,
            StartScale = new(FlyoutScale),
            Match3FlyoutPFXType = Match3FlyoutPFX.MailboxFlyout, // cookies leave the same trail as letters
            InitialDirection = -Vector2.UnitY,
            StartIntroTime = .25f,
            StartPauseTime = .1f,
            StartIntroOffset = Vector2.UnitY,
            StartIntroPositionCurve = Curve.EaseInOut(0, 0, 1, 1),
            StartIntroScaleCurve = InitialScaleCurve,
        };
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Tile tile, Component_TileViewData<CookieBasket_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileCollected:
                EventManager.Fire(this, new TileCollectedEvent());
                return tileView.Component.WaitForCookie(cancellationToken);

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
}
