namespace Lumavale.UI;

/// <summary>The back key presses a button.</summary>
[NotPatchable]
public sealed class AndroidBackButton : Component
{
    public UIButton? superButton;

    /// <summary>For a screen without a button to press: true in the frame of the key, unless something else lies over its middle.</summary>
    public static bool IsPressedFor(PanelID screen)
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
