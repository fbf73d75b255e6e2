namespace Lumavale.UI;

/// <summary>Ignores taps while a scroll view moves fast, so that stopping it presses nothing. It stands on the object of the scroll view.</summary>
public sealed class ScrollInteractableDisabler : Component
{
    /// <summary>In units a second.</summary>
    public float cutoffSpeed = 10;
    public UIGroup[] targetCanvasGroups = [];

    UIScroll scrollRect = null!;
    bool isScrolling;

    public void ToggleInteractable(bool interactable)
    {
        foreach (var group in targetCanvasGroups) group.Interactable = interactable;
    }

    protected override void OnCreate() => scrollRect = Get<UIScroll>() ?? throw new InvalidOperationException($"{Object.Name} has no scroll view");

    protected override void OnEnable() => isScrolling = false;

    protected override void OnDisable() => isScrolling = false;

    protected override void OnUpdate()
    {
        if (scrollRect.Velocity.Length() > cutoffSpeed == isScrolling) return;
        isScrolling = !isScrolling;
        ToggleInteractable(!isScrolling);
    }
}
