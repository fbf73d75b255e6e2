namespace Lumavale.Screens.Hub;

/// <summary>Shows a still picture of the old screen over the new one, and lets it dissolve.</summary>
public sealed class PNL_RapidSceneTransitionEffect : UIPanel
{
    public required UIImage transitionImage;
    public float defaultFadeDuration = .25f;

    public void SetTransitionTexture(Picture still)
    {
        Tweens.Kill(transitionImage);
        transitionImage.Picture = still;
        transitionImage.Tint = Color.White;
    }

    public async Task FadeOut()
    {
        _ = transitionImage.FadeTo(0, defaultFadeDuration);
        await Wait.Seconds(defaultFadeDuration);
    }

    protected override void OnUpdate()
    {
        // A picture that no longer fits the window still covers the load, but then vanishes instead of dissolving.
        if (transitionImage is not { Picture: { } still, Tint.A: > 0 and < 1 } || still.Size == Display.Size) return;
        Tweens.Kill(transitionImage);
        transitionImage.Tint = Color.White.WithAlpha(0);
    }

    protected override void OnHidden() => transitionImage.Picture = null;
}
