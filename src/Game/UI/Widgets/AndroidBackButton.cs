namespace Lumavale.UI;

/// <summary>The back key presses a button, if a finger could: of popups that lie over each other it closes the topmost.</summary>
public sealed class AndroidBackButton : Component
{
    /// <summary>What one press uncovers must not be pressed by the same.</summary>
    static long usedInFrame = -1;

    public UIButton? superButton;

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
