namespace Lumavale.UI;

/// <summary>Raises an event for each click on its object.</summary>
public sealed class ClickListener : Component, IPointerClick
{
    public event Action? OnClicked;

    void IPointerClick.OnPointerClick(PointerEvent pointer) => OnClicked?.Invoke();
}
