namespace Lumavale.Screens.Hub;

/// <summary>
/// The wipe: it covers the screen ("FadeOut"), keeps it covered ("Hang"), and uncovers it ("FadeIn"). Its shape is a grey picture, whose darkest
/// places are covered first. If a transition begins during another, they share one cover, and the callbacks of both are called.
/// </summary>
public sealed class PNL_SceneTransitionEffect : UIPanel
{
    public enum TransitionState { Idle, FadeOut, Hang, FadeIn }

    const string Cutoff = "_Cutoff", TransitionTexture = "_TransitionTexture", WipeFolder = "hub/transitions/wipes";

    public required UIGroup canvasGroup;
    /// <summary>One for each of the <see cref="TransitionStyles"/>, in their order.</summary>
    public required UIImage[] transitionStyleContainers;
    public float defaultFadeDuration = .5f;
    /// <summary>False to fade the cover as a whole instead of wiping.</summary>
    public bool allowTransitionWipeEffects = true;

    readonly ShaderValues wipe = new();
    Picture? shape;
    Action? onFadeOutCompleted, onFadeInCompleted;
    float fadeOutTime, hangDuration, fadeInTime, timeInState;
    bool canFadeOut = true, transitionsEnabled = true;

    public TransitionState CurrentTransitionState { get; private set; }

    public bool IsPerformingTransition => CurrentTransitionState != TransitionState.Idle;

    /// <summary>True while the wipe covers the whole screen.</summary>
    public static bool IsCovering =>
        UIPanelService.ActivePanels.Contains(UIPanelIds.SceneTransitionOverlay) && Overlay.CurrentTransitionState == TransitionState.Hang;

    static PNL_SceneTransitionEffect Overlay => UIPanelService.GetPanel<PNL_SceneTransitionEffect>(UIPanelIds.SceneTransitionOverlay);

    /// <summary>Waits until a wipe that has begun covers the screen. Returns at once if there is none.</summary>
    public static async Task WaitCovered()
    {
        while (Overlay.CurrentTransitionState == TransitionState.FadeOut) await Wait.NextFrame();
    }

    /// <inheritdoc cref="ShowTransition"/>
    public static void ShowRandomTransition(
        float? fadeOutTime = null, float hangDuration = 0, float? fadeInTime = null, bool autoFadeOut = true,
        Action? onFadeOutCompleted = null, Action? onFadeInCompleted = null, TransitionStyles style = TransitionStyles.Default)
    {
        var effect = Assets.Load<Picture>(Chance.Pick([.. Assets.Keys<Picture>(WipeFolder)]));
        ShowTransition(effect, fadeOutTime, hangDuration, fadeInTime, autoFadeOut, onFadeOutCompleted, onFadeInCompleted, style);
    }

    /// <summary>Covers the screen, and uncovers it again.</summary>
    /// <param name="autoFadeOut">False to keep the screen covered until <see cref="AllowFadeOut"/>.</param>
    public static void ShowTransition(
        Picture effect, float? fadeOutTime = null, float hangDuration = 0, float? fadeInTime = null, bool autoFadeOut = true,
        Action? onFadeOutCompleted = null, Action? onFadeInCompleted = null, TransitionStyles style = TransitionStyles.Default)
    {
        var overlay = Overlay;
        if (!overlay.transitionsEnabled)
        {
            onFadeOutCompleted?.Invoke();
            onFadeInCompleted?.Invoke();
            return;
        }
        overlay.fadeOutTime = fadeOutTime ?? overlay.defaultFadeDuration;
        overlay.hangDuration = hangDuration;
        overlay.fadeInTime = fadeInTime ?? overlay.fadeOutTime;
        overlay.canFadeOut = autoFadeOut;
        overlay.onFadeInCompleted += onFadeInCompleted;
        overlay.BeginTransition(effect, onFadeOutCompleted, style);
    }

    /// <summary>Lets the wipe uncover the screen.</summary>
    public static void AllowFadeOut() => Overlay.canFadeOut = true;

    public void ToggleTransitionsEnabled(bool areEnabled) => transitionsEnabled = areEnabled;

    protected override void OnInit()
    {
        foreach (var cover in transitionStyleContainers) cover.Values = wipe;
    }

    protected override void OnUpdate()
    {
        timeInState += Time.Delta;
        switch (CurrentTransitionState)
        {
            case TransitionState.FadeOut when timeInState < fadeOutTime: Cover(Eased(timeInState / fadeOutTime)); break;
            case TransitionState.FadeOut: Hang(); break;
            case TransitionState.Hang when canFadeOut && timeInState >= hangDuration: FadeIn(); break;
            case TransitionState.FadeIn when timeInState < fadeInTime: Cover(1 - Eased(timeInState / fadeInTime)); break;
            case TransitionState.FadeIn: End(); break;
        }
    }

    void BeginTransition(Picture effect, Action? onCovered, TransitionStyles style)
    {
        if (CurrentTransitionState == TransitionState.Hang)
        {
            onCovered?.Invoke();
            return;
        }
        onFadeOutCompleted += onCovered;
        if (CurrentTransitionState == TransitionState.FadeOut) return;
        if (!IsPerformingTransition)
        {
            foreach (var (index, cover) in transitionStyleContainers.Index()) cover.Object.SetActive(index == (int)style);
            UIPanelService.Show(PanelId);
            Locked = true;
        }
        shape = effect;
        wipe.Set(TransitionTexture, effect);
        Enter(TransitionState.FadeOut);
        Cover(0);
        EventManager.Fire(this, new TransitionEvents.FadeOutTriggered(fadeOutTime));
    }

    void Hang()
    {
        Enter(TransitionState.Hang);
        Cover(1);
        CallOnce(ref onFadeOutCompleted);
        EventManager.Fire(this, new TransitionEvents.FadeOutCompleted());
    }

    void FadeIn()
    {
        Enter(TransitionState.FadeIn);
        EventManager.Fire(this, new TransitionEvents.FadeInTriggered(fadeInTime));
    }

    void End()
    {
        Enter(TransitionState.Idle);
        Cover(0);
        Locked = false;
        UIPanelService.Hide(PanelId);
        CallOnce(ref onFadeInCompleted);
        EventManager.Fire(this, new TransitionEvents.FadeInCompleted());
    }

    void Enter(TransitionState state)
    {
        CurrentTransitionState = state;
        timeInState = 0;
        // The player may already touch what is being uncovered.
        canvasGroup.BlocksPointers = state != TransitionState.FadeIn;
    }

    float Eased(float share) => allowTransitionWipeEffects ? share * share : share;

    void Cover(float share)
    {
        wipe[Cutoff] = allowTransitionWipeEffects ? share : 1;
        canvasGroup.Opacity = allowTransitionWipeEffects ? 1 : share;
        // Until the shape has been read, the cover is not drawn: its first frames cover next to nothing anyway.
        if (share < 1 && shape is { IsUnderWay: true }) canvasGroup.Opacity = 0;
    }

    /// <summary>Clears the callbacks before it calls them, as one may begin the next transition, which adds its own.</summary>
    static void CallOnce(ref Action? callbacks)
    {
        var due = callbacks;
        callbacks = null;
        due?.Invoke();
    }
}
