namespace Lumavale.UI;

/// <summary>
/// Lets keys press buttons, but only those that a finger could press, too. When popups lie over each other, the keys only reach the topmost one.
/// </summary>
[NotPatchable]
public static class KeyPress
{
    /// <summary>True when the back key went down in this frame, and has not pressed anything yet.</summary>
    public static bool IsBack => !UIEvents.IsBlocked && Input.WentDown(Key.Escape);

    /// <summary>True when the enter key went down in this frame, or the space bar while no text is being written.</summary>
    public static bool IsEnter
    {
        get
        {
            if (UIEvents.IsBlocked) return false;
            return Input.WentDown(Key.Enter) || (Input.WentDown(Key.Space) && UIEvents.Focused == null);
        }
    }

    /// <summary>Uses the keys up for this frame, so that they can't also press a button that appears below.</summary>
    public static void Use()
    {
        foreach (var key in (ReadOnlySpan<Key>)[Key.Escape, Key.Enter, Key.Space]) Input.Use(key);
    }

    internal static bool Reaches(SceneObject target) =>
        target.Get<UIControl>() is not { IsUsable: false } && UIEvents.ClickTargetAt(target.Rect!.WorldBounds.Center) == target;

    internal static void Press(SceneObject target)
    {
        Use();
        UIEvents.Submit(target);
    }
}
