/*
 * Switches a button between its idle, click and deselect tweens. OnStart enters it in the static
 * list of its group, and a click on an interactable button leads to Select, which deselects the
 * others in that list. When the click tween completes, Rest can start the idle tween again.
 */
namespace Lumavale.UI;

/// <summary>Moves a button while it rests, when it is pressed, and when another button of its group is pressed after it.</summary>
public sealed class ButtonTweenAnimator : Component, IPointerClick
{
    static readonly Dictionary<string, List<ButtonTweenAnimator>> buttonGroups = [];

    public TweenEntry onClick = new();
    public TweenEntry onDeselect = new();
    public TweenEntry idle = new();
    public bool continueIdleAfterClicked = true;
    /// <summary>Name of a group of buttons, of which only one is selected.</summary>
    public string buttonGroup = "";

    UIButton? button;
    bool selected;

    public bool IsAnimating => onClick.Tween.IsAnimating || idle.Tween.IsAnimating;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (button is { Interactable: true }) Select();
    }

    public void Select()
    {
        selected = true;
        idle.Tween.Stop();
        onDeselect.Tween.Stop();
        onClick.Tween.Play(Object);
        // Goes through a copy, so the group may change while the others are deselected.
        foreach (var other in Group.ToArray())
            if (other != this) other.Deselect();
    }

    public void Deselect()
    {
        // Only a button that was selected plays its deselect tween; the rest of the group stays as
        // it is.
        if (!selected) return;
        selected = false;
        onClick.Tween.Stop();
        idle.Tween.Stop();
        onDeselect.Tween.Play(Object);
    }

    protected override void OnStart()
    {
        button = Get<UIButton>();
        idle.Tween.Play(Object);
        onClick.Tween.OnComplete += Rest;
        // TryAdd makes the list with this button in it; if the group already exists, the button
        // joins its list instead.
        if (!string.IsNullOrWhiteSpace(buttonGroup) && !buttonGroups.TryAdd(buttonGroup, [this])) Group.Add(this);
    }

    /// <summary>
    /// Looks the group up by name again, so buttonGroup must not change after OnStart.
    /// </summary>
    protected override void OnDestroy() => Group.Remove(this);

    void Rest()
    {
        if (continueIdleAfterClicked) idle.Tween.Play(Object);
    }

    /// <summary>
    /// Without a group this is a new, empty list, so looping over it or removing from it does
    /// nothing.
    /// </summary>
    List<ButtonTweenAnimator> Group => buttonGroups.GetValueOrDefault(buttonGroup) ?? [];

    [BeforeFirstScene]
    static void ForgetGroups() => buttonGroups.Clear();
}
