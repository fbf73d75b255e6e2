namespace Lumavale.UI;

/// <summary>
/// The one thing that a screen is for, or its next page: the enter key and the space bar press it, and the back key where nothing else is left to press.
/// It is off on what spends money or agrees to something.
/// </summary>
[NotPatchable]
public sealed class EnterButton : Component
{
    /// <summary>Seconds for which an early press waits, at the most.</summary>
    const float Patience = .6f;

    /// <summary>Of several on a screen, the one that the player is led to.</summary>
    public bool GoesFirst { get; set; }

    /// <summary>Whatever else can be pressed beside it only explains: the back key presses it unless one of those buttons has that key.</summary>
    public bool IsWayOn { get; set; }

    /// <summary>
    /// Who knows the way presses again before the screen has opened, and that press waits for it. Only for what the player has asked for and has seen each
    /// time: anything else would be gone unread.
    /// </summary>
    public bool TakesEarlyPress { get; set; }

    static readonly List<EnterButton> all = [];
    static double lastPress, waitsUntil;

    bool IsWanted => KeyPress.IsOn || TakesEarlyPress && Time.UnscaledNow < waitsUntil;

    protected override void OnUpdate()
    {
        if (KeyPress.IsOn && Time.UnscaledNow < lastPress + Patience) waitsUntil = Time.UnscaledNow + Patience;
        if (!(KeyPress.IsBack || IsWanted) || !KeyPress.Reaches(Object) || HasRival()) return;
        (lastPress, waitsUntil) = (Time.UnscaledNow, 0);
        KeyPress.Press(Object);
    }

    protected override void OnEnable() => all.Add(this);

    protected override void OnDisable() => all.Remove(this);

    bool HasRival()
    {
        if (!KeyPress.IsBack) return all.Exists(other => (other.GoesFirst || !GoesFirst) && IsRival(other));
        return Object.GetAbove<UIPanel>()?.Object.GetAllBelow<UIButton>().Exists(other => (!IsWayOn || other.Get<AndroidBackButton>() != null) && IsRival(other)) ?? true;

        bool IsRival(Component other) => other.Object != Object && KeyPress.Reaches(other.Object);
    }

    [BeforeFirstScene]
    static void Reset()
    {
        all.Clear();
        (lastPress, waitsUntil) = (double.NegativeInfinity, 0);
    }
}
