namespace Lumavale.UI;

/// <summary>One page of a <see cref="RadioController"/>, with the button that leads to it.</summary>
public sealed class RadioMenu : Component
{
    static readonly int selectedId = Animator.Hash("Selected");

    public Animator? radioButtonAnimator;
    public string onAnim = "On";
    public string offAnim = "Off";

    Animator? anim;
    bool initialized, selected, awaitingDisable;

    public EventList OnSelect { get; set; } = new();

    public EventList OnDeselect { get; set; } = new();

    /// <summary>Shows or hides the page at the start. Further calls do nothing.</summary>
    public void Initialize(bool selected)
    {
        if (initialized) return;
        initialized = true;
        anim = Get<Animator>();
        if (selected) SelectRadioMenu();
        else DeselectRadioMenu();
    }

    public void SelectRadioMenu()
    {
        if (selected) return;
        OnSelect.Invoke();
        selected = true;
        awaitingDisable = false;
        Object.SetActive(true);
        radioButtonAnimator?.SetBool(selectedId, true);
        anim?.Play(onAnim);
    }

    public void DeselectRadioMenu()
    {
        OnDeselect.Invoke();
        selected = false;
        awaitingDisable = true;
        radioButtonAnimator?.SetBool(selectedId, false);
        if (anim != null && Object.IsActive) anim.Play(offAnim);
        else Object.SetActive(false);
    }

    /// <summary>Called at the end of the animation that hides the page. A page that was selected again meanwhile stays.</summary>
    public void DisableRadioMenu()
    {
        if (awaitingDisable)
        {
            awaitingDisable = false;
            Object.SetActive(false);
        }
        else anim?.Play(onAnim);
    }
}
