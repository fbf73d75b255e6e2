namespace Lumavale.Engine;

/// <summary>Something that the player can press or move. It reacts only while it and all groups above it allow that.</summary>
public abstract class UIControl : Component, IPointerPress
{
    /// <summary>The control's own switch. When false, the control also looks switched off.</summary>
    public virtual bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsOn) ShowState();
        }
    } = true;

    /// <summary>True when it would react to a press now.</summary>
    public bool IsUsable => Interactable && IsOn && (UIGroup.Of(Object)?.AllowsTouch ?? true);

    /// <summary>Shape of the mouse cursor over the control, while it can be used.</summary>
    public virtual CursorShape MouseCursor => CursorShape.Hand;

    /// <summary>True while a pointer holds it down.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>Shows <see cref="DisabledPicture"/> while the control is switched off, and its own picture else.</summary>
    public UIImage? Image { get; set; }

    public Picture? DisabledPicture { get; set; }

    /// <summary>Style of all texts on the control while it is switched off; null to leave them as they are.</summary>
    public TextStyle? DisabledStyle { get; set; }

    Picture? ownPicture;
    List<(TextLabel Label, TextStyle? Style)>? ownStyles;

    public virtual void OnPointerDown(PointerEvent pointer) => SetPressed(IsUsable);

    public virtual void OnPointerUp(PointerEvent pointer) => SetPressed(false);

    protected internal override void OnEnable() => ShowState();

    protected internal override void OnDisable() => SetPressed(false);

    /// <summary>Runs when the control comes on, and then whenever it is pressed, let go, or switched.</summary>
    protected virtual void ShowState()
    {
        ShowTexts();
        if (Image == null || DisabledPicture == null) return;
        if (Image.Picture != DisabledPicture) ownPicture = Image.Picture;
        Image.Picture = Interactable ? ownPicture : DisabledPicture;
    }

    void ShowTexts()
    {
        if (Interactable)
        {
            ownStyles?.ForEach(own => own.Label.Style = own.Style);
            ownStyles = null;
        }
        else if (DisabledStyle != null && ownStyles == null)
        {
            ownStyles = [.. Object.GetAllBelow<TextLabel>(includeInactive: true).Select(label => (label, label.Style))];
            ownStyles.ForEach(own => own.Label.Style = DisabledStyle);
        }
    }

    void SetPressed(bool pressed)
    {
        if (IsPressed == pressed) return;
        IsPressed = pressed;
        if (IsOn) ShowState();
    }
}
