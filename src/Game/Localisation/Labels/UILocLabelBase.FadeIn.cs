namespace Lumavale.Localisation;

/// <summary>The fade-in of the text. No label of the game uses it so far.</summary>
public abstract partial class UILocLabelBase
{
    /// <summary>Characters per second, for a label without <see cref="TextMeshEffects"/>.</summary>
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

        /// <summary>The fade-in never moves on. To show the text at once, set <see cref="TextState"/>.</summary>
        Instant,
    }

    public enum FadeInTypes
    {
        Typewriter,
        Fade,
    }

    /// <summary>True when the next text fades in.</summary>
    public bool FadeInText { get; set; }

    public FadeInTypes FadeInType { get; set; }

    public FadeInSpeeds FadeInSpeed { get; set; }

    /// <summary>Progress of the fade-in from 0 to 1. It can end above 1.</summary>
    [NotAuthored]
    public float FadeInAmount { get; set; }

    /// <summary>Number of characters that the typewriter has shown so far; -1 before it begins.</summary>
    [NotAuthored]
    public int VisibleCharacterCount { get; set; } = -1;

    /// <summary><see cref="TextStates.FadingIn"/> starts the fade-in again, and <see cref="TextStates.AllTextShown"/> ends it.</summary>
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
        // The fade-in of a text without characters ends at once.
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
