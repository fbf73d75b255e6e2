namespace Lumavale.UI;

public enum ScreenCoverIDs { Main, Length }

/// <summary>Covers the screen with a colour. Its animator has the states "FadeOn", "FadeOff" and "Flash", each a second long.</summary>
public sealed class ScreenCover : Component
{
    public ScreenCoverIDs id;
    public required Animator fadeAnim;
    public UIImage? colorImage;
    public Renderer? colorRenderer;

    Action? callbackWhenFaded;

    /// <summary>The cover of each id.</summary>
    public static ScreenCover?[] Instances { get; private set; } = new ScreenCover?[(int)ScreenCoverIDs.Length];

    /// <param name="fadeColor">Null for black.</param>
    /// <param name="endOfFadeCallback">Runs when the screen is covered.</param>
    public void FadeOn(float duration, Color? fadeColor = null, Action? endOfFadeCallback = null)
    {
        callbackWhenFaded = endOfFadeCallback;
        Fade("FadeOn", duration, fadeColor);
    }

    public void FadeOff(float duration, Color? fadeColor = null) => Fade("FadeOff", duration, fadeColor);

    public void Flash(float duration, Color? fadeColor = null) => Fade("Flash", duration, fadeColor);

    /// <summary>Called at the end of "FadeOn".</summary>
    public void CoverFadeOnComplete()
    {
        var callback = callbackWhenFaded;
        callbackWhenFaded = null;
        callback?.Invoke();
    }

    /// <summary>Called at the end of "FadeOff".</summary>
    public void CoverFadeOffComplete()
    {
        if (colorImage.Exists()) colorImage.Enabled = false;
    }

    protected override void OnCreate()
    {
        if (Instances[(int)id].Exists()) throw new InvalidOperationException("ScreenCover singleton already created!");
        Instances[(int)id] = this;
        if (colorImage.Exists()) colorImage.Enabled = false;
        if (colorRenderer.Exists()) colorRenderer.Enabled = false;
    }

    void Fade(string state, float duration, Color? color)
    {
        Show(colorImage, color ?? new Color(0, 0, 0));
        Show(colorRenderer, color ?? new Color(0, 0, 0));
        fadeAnim.Play(state);
        fadeAnim.Speed = 1 / duration;
    }

    static void Show(Renderer? cover, Color color)
    {
        if (!cover.Exists()) return;
        cover.Enabled = true;
        cover.Tint = color;
    }
}
