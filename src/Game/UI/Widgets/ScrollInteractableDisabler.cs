namespace Lumavale.UI;

/// <summary>Ignores taps while a scroll view moves fast, so that a tap which stops it presses nothing. It belongs on the object of the scroll view.</summary>
public sealed class ScrollInteractableDisabler : Component
{
    /// <summary>Speed from which taps are ignored, in units a second.</summary>
    public float cutoffSpeed = 10;
    public UIGroup[] targetCanvasGroups = [];

    UIScroll scrollRect = null!;
    bool isScrolling;

    /// <summary>Whoever hides the list while it moves fast calls this with true, or the groups stay off.</summary>
    public void ToggleInteractable(bool interactable)
    {
        foreach (var group in targetCanvasGroups) group.Interactable = interactable;
    }

    protected override void OnCreate() => scrollRect = Get<UIScroll>() ?? throw new InvalidOperationException($"{Object.Name} has no scroll view");

    protected override void OnEnable() => isScrolling = false;

    protected override void OnDisable() => isScrolling = false;

    protected override void OnUpdate()
    {
        bool isFast = scrollRect.Velocity.Length() > cutoffSpeed;
        if (isFast == isScrolling) return;
        isScrolling = isFast;
        ToggleInteractable(!isScrolling);
    }
}
