namespace Lumavale.UI;

/// <summary>
/// Lets the enter key and the space bar press its button, which is the main one of the screen or leads to its next page. The back key presses it, too, when
/// nothing else can be pressed. It is switched off on buttons that spend money or agree to something.
/// </summary>
[NotPatchable]
public sealed class EnterButton : Component
{
    /// <summary>In seconds: how soon after a press the next one counts as early, and how long an early press waits for the screen.</summary>
    const float Patience = .6f;

    /// <summary>True for the button that the keys press when a screen has several with this component.</summary>
    public bool GoesFirst { get; set; }

    /// <summary>
    /// True when all other buttons of the screen only explain something. The back key then presses this one, unless another has an <see
    /// cref="AndroidBackButton"/>.
    /// </summary>
    public bool IsWayOn { get; set; }

    /// <summary>
    /// True when a key that is pressed before the screen has opened is remembered until then. It is only for screens that the player has asked for and knows
    /// well: any other would close before it is read.
    /// </summary>
    public bool TakesEarlyPress { get; set; }

    static readonly List<EnterButton> all = [];
    static double lastPress, earlyPressEnd;

    bool IsWanted => KeyPress.IsEnter || (TakesEarlyPress && Time.UnscaledNow < earlyPressEnd);

    protected override void OnUpdate()
    {
        // A key that goes down so soon after the last press may be meant for the screen that this press opens.
        if (KeyPress.IsEnter && Time.UnscaledNow < lastPress + Patience) earlyPressEnd = Time.UnscaledNow + Patience;
        if (!KeyPress.IsBack && !IsWanted) return;
        if (!KeyPress.Reaches(Object) || HasRival()) return;
        lastPress = Time.UnscaledNow;
        earlyPressEnd = 0;
        KeyPress.Press(Object);
    }

    protected override void OnEnable() => all.Add(this);

    protected override void OnDisable() => all.Remove(this);

    /// <summary>True when the key may be meant for another button.</summary>
    bool HasRival()
    {
        if (!KeyPress.IsBack) return all.Exists(other => (other.GoesFirst || !GoesFirst) && IsRival(other));
        if (Object.GetAbove<UIPanel>() is not { } panel) return true;
        return panel.Object.GetAllBelow<UIButton>().Exists(other => (!IsWayOn || other.Get<AndroidBackButton>() != null) && IsRival(other));

        bool IsRival(Component other) => other.Object != Object && KeyPress.Reaches(other.Object);
    }

    [BeforeFirstScene]
    static void Reset()
    {
        all.Clear();
        lastPress = double.NegativeInfinity;
        earlyPressEnd = 0;
    }
}
