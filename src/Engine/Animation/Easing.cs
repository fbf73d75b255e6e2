namespace Lumavale.Engine;

/// <summary>An <see cref="Engine.Ease"/> by name, or a custom curve from (0, 0) to (1, 1). Authors write either: "OutBack", "0 1.2 1".</summary>
public readonly record struct Easing(Ease Ease, Curve Curve = default)
{
    public bool IsSet => Ease != Ease.Unset;

    public float Evaluate(float t) => Ease == Ease.AnimationCurve ? Curve.Evaluate(t) : EaseFunc.Evaluate(Ease, t);

    public static implicit operator Easing(Ease ease) => new(ease);

    /// <summary>A curve without keys gives an easing that is not set.</summary>
    public static implicit operator Easing(Curve curve) => curve.IsEmpty ? default : new(Ease.AnimationCurve, curve);

    /// <summary>Reads a name or a curve. A number alone is a curve, too.</summary>
    public static Easing Parse(string text) => Enum.TryParse(text, out Ease ease) && !char.IsDigit(text[0]) ? ease : Curve.Parse(text);
}
