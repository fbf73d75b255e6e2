namespace Lumavale.UI;

/// <summary>Tells code of clicks on its object.</summary>
public sealed class ClickListener : Component, IPointerClick
{
    public event Action? OnClicked;

    void IPointerClick.OnPointerClick(PointerEvent pointer) => OnClicked?.Invoke();
}
