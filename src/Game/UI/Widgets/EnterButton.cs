namespace Lumavale.UI;

/// <summary>
/// The one thing that a screen is for, or its next page: the enter key and the space bar press it, and the back key where nothing else is left to press.
/// It is off on what spends money or agrees to something.
/// </summary>
public sealed class EnterButton : Component
{
    static readonly List<EnterButton> all = [];

    protected override void OnUpdate()
    {
        if ((KeyPress.IsBack || KeyPress.IsOn) && KeyPress.Reaches(Object) && !HasRival()) KeyPress.Press(Object);
    }

    protected override void OnEnable() => all.Add(this);

    protected override void OnDisable() => all.Remove(this);

    bool HasRival()
    {
        return KeyPress.IsOn ? all.Exists(other => IsRival(other)) : Object.GetAbove<UIPanel>()?.Object.GetAllBelow<UIButton>().Exists(IsRival) ?? true;

        bool IsRival(Component other) => other.Object != Object && KeyPress.Reaches(other.Object);
    }

    [BeforeFirstScene]
    static void Reset() => all.Clear();
}
