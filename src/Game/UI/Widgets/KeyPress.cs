namespace Lumavale.UI;

/// <summary>Keys press what is shown, if a finger could: of popups that lie over each other only the topmost hears them.</summary>
[NotPatchable]
public static class KeyPress
{
    /// <summary>The back key went down in this frame, and has not pressed anything.</summary>
    public static bool IsBack => !UIEvents.IsBlocked && Input.WentDown(Key.Escape);

    /// <summary>The same for the enter key, and for the space bar where it writes nothing.</summary>
    public static bool IsOn => !UIEvents.IsBlocked && (Input.WentDown(Key.Enter) || Input.WentDown(Key.Space) && UIEvents.Focused == null);

    /// <summary>What a press uncovers must not be pressed by the same.</summary>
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
