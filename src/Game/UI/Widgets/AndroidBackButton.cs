namespace Lumavale.UI;

/// <summary>The back key presses a button, if a finger could: of popups that lie over each other it closes the topmost.</summary>
public sealed class AndroidBackButton : Component
{
    /// <summary>What one press uncovers must not be pressed by the same.</summary>
    static long usedInFrame = -1;

    public UIButton? superButton;

    /// <summary>For a screen without a button to press: true in the frame of the key, unless another panel lies over its middle.</summary>
    public static bool IsPressedFor(PanelID screen)
    {
        if (!Input.WentDown(Key.Escape) || usedInFrame == Time.Frame || UIEvents.IsBlocked) return false;
        if (UIEvents.TopAt(Camera.Main?.Object.Position ?? default)?.GetAbove<UIPanel>() is { } top && top.PanelId != screen) return false;
        usedInFrame = Time.Frame;
        return true;
    }

    protected override void OnUpdate()
    {
        if (!Input.WentDown(Key.Escape) || usedInFrame == Time.Frame || !superButton.Exists() || !IsInReach(superButton)) return;
        usedInFrame = Time.Frame;
        superButton.Press();
    }

    static bool IsInReach(UIButton button) =>
        button.IsUsable && !UIEvents.IsBlocked && UIEvents.TopAt(button.Object.Rect!.WorldBounds.Center)?.GetAbove<UIButton>() == button;

    [BeforeFirstScene]
    static void Reset() => usedInFrame = -1;
}
