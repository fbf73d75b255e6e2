namespace Lumavale.Localisation;

/// <summary>The fade-in: how far it is, and how fast it goes on.</summary>
public abstract partial class UILocLabelBase
{
    // Characters per second, where the label has no effect set of its own.
    const float SlowFadeInSpeed = 10, NormalFadeInSpeed = 50, FastFadeInSpeed = 90;

    TextStates textState = TextStates.AllTextShown;

    public enum TextStates
    {
        FadingIn,
        AllTextShown,
    }

    public enum FadeInSpeeds
    {
        Normal,
        Slow,
        Fast,

        /// <summary>The text never fades; to show it at once, set <see cref="TextState"/>.</summary>
        Instant,
    }

    public enum FadeInTypes
    {
        Typewriter,
        Fade,
    }

    /// <summary>The next text fades in.</summary>
    public bool FadeInText { get; set; }

    public FadeInTypes FadeInType { get; set; }

    public FadeInSpeeds FadeInSpeed { get; set; }

    /// <summary>From 0 to 1; the last step may go beyond.</summary>
    [NotAuthored]
    public float FadeInAmount { get; set; }

    [NotAuthored]
    public int VisibleCharacterCount { get; set; } = -1;

    /// <summary>Setting it to <see cref="TextStates.FadingIn"/> begins the fade anew, to <see cref="TextStates.AllTextShown"/> ends it.</summary>
    [NotAuthored]
    public TextStates TextState
    {
        get => textState;
        set
        {
            textState = value;
            FadeInText = value == TextStates.FadingIn;
            if (FadeInText) RestartFadeIn();
            else ShowFullTextFadeIn();
        }
    }

    public float TextFadeInSpeed => GetFadeInSpeed(FadeInSpeed);

    public float GetFadeInSpeed(FadeInSpeeds speed) => speed switch
    {
        FadeInSpeeds.Slow => TextMeshEffects?.SlowFadeInSpeed ?? SlowFadeInSpeed,
        FadeInSpeeds.Fast => TextMeshEffects?.FastFadeInSpeed ?? FastFadeInSpeed,
        _ => TextMeshEffects?.NormalFadeInSpeed ?? NormalFadeInSpeed,
    };

    public void UpdateTextFadeIn() => UpdateTextFadeIn(TextFadeInSpeed);

    protected void UpdateTextFadeIn(float charactersPerSecond)
    {
        if (textState != TextStates.FadingIn || FadeInSpeed == FadeInSpeeds.Instant || FadeInAmount >= 1) return;
        // A text without characters is done at once.
        FadeInAmount += CharacterCount == 0 ? float.PositiveInfinity : Time.Delta * charactersPerSecond / CharacterCount;
        UpdateTextFadeInAmount(FadeInAmount);
        if (FadeInAmount < 1) return;
        FadeInText = false;
        textState = TextStates.AllTextShown;
        ShowFullTextFadeIn();
    }

    void RestartFadeIn()
    {
        FadeInAmount = 0;
        InitialiseTextFadeIn();
    }

    protected virtual void InitialiseTextFadeIn() { }

    protected virtual void UpdateTextFadeInAmount(float fadeInAmount) { }

    protected virtual void ShowFullTextFadeIn() { }
}
