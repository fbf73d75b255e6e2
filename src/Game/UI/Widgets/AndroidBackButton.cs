namespace Lumavale.UI;

/// <summary>Lets the back key press a button.</summary>
[NotPatchable]
public sealed class AndroidBackButton : Component
{
    public UIButton? superButton;

    /// <summary>
    /// For screens without a button that the back key can press. True in the frame in which the key goes down, unless another panel lies over the middle of the
    /// screen. When it is true, the key is used up.
    /// </summary>
    public static bool TryTakePress(PanelID screen)
    {
        if (!KeyPress.IsBack) return false;
        if (UIEvents.TopAt(Camera.Main?.Object.Position ?? default) is { } top && top.GetAbove<UIPanel>()?.PanelId != screen) return false;
        KeyPress.Use();
        return true;
    }

    protected override void OnUpdate()
    {
        if (KeyPress.IsBack && superButton.Exists() && KeyPress.Reaches(superButton.Object)) KeyPress.Press(superButton.Object);
    }
}
