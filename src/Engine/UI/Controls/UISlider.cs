using System.Numerics;

namespace Lumavale.Engine;

public enum SliderDirection { Right, Left, Up, Down }

/// <summary>
/// A value between two ends, moved by the player or shown as a bar. <see cref="Bar"/> and <see cref="Knob"/> use the whole length of their parents.
/// </summary>
public class UISlider : UIControl, IPointerDrag
{
    public float Min { get; set => Set(ref field, value); }

    public float Max { get; set => Set(ref field, value); } = 1;

    /// <summary>True to allow whole numbers only.</summary>
    public bool Whole { get; set => Set(ref field, value); }

    public SliderDirection Direction { get; set => Set(ref field, value); }

    /// <summary>Reaches from the start to the value. It is switched off while the value is at the start, or its round ends would show.</summary>
    public UIRect? Bar { get; set => Set(ref field, value); }

    /// <summary>Stands at the value.</summary>
    public UIRect? Knob { get; set => Set(ref field, value); }

    /// <summary>It is clamped only when it is read, as an author may fill in the value before its ends.</summary>
    public float Value
    {
        get => Math.Clamp(Whole ? MathF.Round(field) : field, Math.Min(Min, Max), Math.Max(Min, Max));
        set
        {
            float before = Value;
            field = value;
            if (Value == before || !IsOn) return;
            Show();
            OnChanged.Invoke();
        }
    }

    /// <summary>The value's place on the way from <see cref="Min"/> (0) to <see cref="Max"/> (1).</summary>
    [NotAuthored]
    public float Share
    {
        get => Max == Min ? 0 : (Value - Min) / (Max - Min);
        set => Value = Min + (Max - Min) * value;
    }

    /// <summary>Runs when the player or code has changed the value; not while the slider is off.</summary>
    public EventList OnChanged { get; set; } = new();

    int Axis => Direction is SliderDirection.Right or SliderDirection.Left ? 0 : 1;

    bool IsReversed => Direction is SliderDirection.Left or SliderDirection.Down;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        OnDrag(pointer);
    }

    public void OnDragStart(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.PressPosition);
        if (!IsUsable || way[Axis] < way[1 - Axis]) pointer.PassDragUp();
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsUsable || (Knob ?? Bar)?.Object.Parent?.Rect is not { } track) return;
        var area = track.Area;
        float share = (track.Object.ToLocal(pointer.Position)[Axis] - area.Min[Axis]) / area.Size[Axis];
        Share = Math.Clamp(IsReversed ? 1 - share : share, 0, 1);
    }

    public void OnDragEnd(PointerEvent pointer) { }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    void Show()
    {
        float place = IsReversed ? 1 - Share : Share;
        if (Knob.Exists()) Knob.Anchors = Along(Knob.Anchors, place, place);
        if (!Bar.Exists()) return;
        Bar.Anchors = Along(Bar.Anchors, IsReversed ? place : 0, IsReversed ? 1 : place);
        Bar.Object.SetActive(Share > 0);
    }

    Anchors Along(Anchors anchors, float start, float end)
    {
        var (min, max) = anchors;
        (min[Axis], max[Axis]) = (start, end);
        return new Anchors(min, max);
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsOn) Show();
    }
}
