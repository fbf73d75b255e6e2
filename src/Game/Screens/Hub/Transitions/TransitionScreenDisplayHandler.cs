namespace Lumavale.Screens.Hub;

/// <summary>
/// Shows a hint on the wipe, never the same twice in a row. The hint appears when the screen is nearly covered, and is gone before the screen is uncovered.
/// </summary>
public sealed class TransitionScreenDisplayHandler : Component
{
    public sealed class HintStruct
    {
        public required Picture sprite;
        public required LocID hintName;
    }

    public required UIImage hintImg;
    public required UILocLabelTextMesh hintLabel;
    public required UIGroup HintGroup { get; set; }
    public required HintStruct[] hintSprites;

    int lastHintIndex;
    Tween fade;

    protected override void OnEnable()
    {
        EventManager.Listen<TransitionEvents.FadeOutTriggered>(OnCovering);
        EventManager.Listen<TransitionEvents.FadeInTriggered>(OnUncovering);
        if (hintSprites.Length > 1) lastHintIndex = (lastHintIndex + Chance.Range(1, hintSprites.Length)) % hintSprites.Length;
        hintImg.Picture = hintSprites[lastHintIndex].sprite;
        hintLabel.Set(hintSprites[lastHintIndex].hintName);
    }

    protected override void OnDisable()
    {
        EventManager.RemoveListener<TransitionEvents.FadeOutTriggered>(OnCovering);
        EventManager.RemoveListener<TransitionEvents.FadeInTriggered>(OnUncovering);
    }

    void OnCovering(object sender, TransitionEvents.FadeOutTriggered wipe)
    {
        HintGroup.Opacity = 0;
        Fade(1, after: wipe.fadeDuration / 2, wipe.fadeDuration / 2);
    }

    void OnUncovering(object sender, TransitionEvents.FadeInTriggered wipe) => Fade(0, after: wipe.fadeDuration / 2, wipe.fadeDuration / 4);

    void Fade(float opacity, float after, float seconds)
    {
        fade.Kill();
        fade = HintGroup.FadeTo(opacity, seconds).Eased(opacity > 0 ? Ease.InCubic : Ease.OutCubic).After(after);
    }
}
