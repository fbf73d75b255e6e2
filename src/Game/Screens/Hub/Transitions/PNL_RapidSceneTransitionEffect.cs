namespace Lumavale.Screens.Hub;

/// <summary>Holds a still of the old screen over the new one, and lets it dissolve.</summary>
public sealed class PNL_RapidSceneTransitionEffect : UIPanel
{
    public required UIImage transitionImage;
    public float defaultFadeDuration = .25f;

    public void SetTransitionTexture(Picture still)
    {
        Tweens.Kill(transitionImage);
        (transitionImage.Picture, transitionImage.Tint) = (still, Color.White);
    }

    public async Task FadeOut()
    {
        await Wait.NextFrame(); // the long frame of the load would be all of the fade
        _ = transitionImage.FadeTo(0, defaultFadeDuration);
        await Wait.Seconds(defaultFadeDuration);
    }

    protected override void OnHidden() => transitionImage.Picture = null;
}
