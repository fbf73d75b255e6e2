using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>Presses buttons in the player's place.</summary>
[NotPatchable]
public static class AutoplayExtensions
{
    /// <param name="ignorePressable">True to press the button even if something covers it.</param>
    public static bool TryPressButton(UIButton? button, bool ignorePressable = false)
    {
        if (!button.Exists()) return false;
        return (ignorePressable || IsButtonPressable(button)) && UIEvents.Submit(button.Object);
    }

    /// <summary>True when a finger on the middle of the button would press it.</summary>
    public static bool IsButtonPressable(UIButton? button)
    {
        if (!button.Exists() || !button.IsUsable) return false;
        if (Camera.Main is not { } camera || button.Object.Rect is not { } rect) return false;
        return GetInteractableButtonAtPosition(camera.ToScreen(rect.WorldBounds.Center)) == button;
    }

    /// <summary>The button that a finger would meet at a pixel of the screen.</summary>
    public static UIButton? GetInteractableButtonAtPosition(Vector2 screenPosition) =>
        Camera.Main is { } camera ? UIEvents.TopAt(camera.ToWorld(screenPosition))?.GetAbove<UIButton>() : null;
}
