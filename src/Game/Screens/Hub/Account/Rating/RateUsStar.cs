namespace Lumavale.Screens.Hub;

/// <summary>One star of a rating, which reports when it is pressed and released.</summary>
public sealed class RateUsStar : Component, IPointerPress
{
    public required Animator Animator { get; set; }

    bool isFilled;

    internal Action? Pressed { get; set; }
    internal Action? Released { get; set; }

    public void Hop() => Animator.Play("Star_Hops");

    public void Press() => Show("Star_Pressed", filled: true);

    public void Release() => Show("Star_Released", filled: true);

    public void Fill()
    {
        if (!isFilled) Show("Star_Filled", filled: true);
    }

    public void Empty()
    {
        if (isFilled) Show("Star_Emptied", filled: false);
    }

    void IPointerPress.OnPointerDown(PointerEvent pointer) => Pressed?.Invoke();

    void IPointerPress.OnPointerUp(PointerEvent pointer) => Released?.Invoke();

    protected override void OnEnable() => Show("Star_Empty", filled: false);

    void Show(string state, bool filled)
    {
        isFilled = filled;
        Animator.Play(state);
    }
}
