/*
 * Turns linear progress into eased progress for the timed sequences. An Easing pairs a name with a
 * curve: Evaluate sends CustomCurve to that curve, and other names through EvaluateEaseWith to the
 * nested class of their family, which forwards to EaseFunc. Parse builds an Easing from text.
 * Nothing here keeps state between calls.
 */
namespace Lumavale.UI;

/// <summary>The easings of timed sequences. They have names of their own; the curves are those of <see cref="EaseFunc"/>.</summary>
public static class EasingFunction
{
    /// <summary>
    /// Linear has the value 0, so an Easing that was never set, as in a new BlendedProperty, leaves
    /// progress unchanged.
    /// </summary>
    public enum Ease
    {
        Linear, CustomCurve,
        QuadIn, QuadOut, QuadInOut,
        CubicIn, CubicOut, CubicInOut,
        SineIn, SineOut, SineInOut,
        BackIn, BackOut, BackInOut,
        ElasticIn, ElasticOut, ElasticInOut,
        BounceIn, BounceOut, BounceInOut,
    }

    /// <summary>A named easing, or a custom curve.</summary>
    public readonly record struct Easing(Ease Ease, Curve AnimationCurve = default)
    {
        /// <summary>
        /// CustomCurve is handled here because EvaluateEaseWith gets only the name, and has no
        /// curve to read.
        /// </summary>
        public float Evaluate(float t) => Ease == Ease.CustomCurve ? AnimationCurve.Evaluate(t) : EvaluateEaseWith(Ease, t);

        /// <summary>
        /// A matching name such as QuadIn becomes that easing. Case counts, so quadIn is read as a
        /// curve. The letter test is needed because Enum.TryParse also accepts numbers: "2" would
        /// become QuadIn. Empty text throws at text[0].
        /// </summary>
        public static Easing Parse(string text) =>
            char.IsLetter(text[0]) && Enum.TryParse(text, out Ease ease) ? new(ease) : new(Ease.CustomCurve, Curve.Parse(text));
    }

    public static float Linear(float value) => value;

    /// <summary>
    /// Linear and CustomCurve have no case of their own, and return the value unchanged.
    /// </summary>
    public static float EvaluateEaseWith(Ease ease, float value) => ease switch
    {
        Ease.QuadIn => Quad.In(value),
        Ease.QuadOut => Quad.Out(value),
        Ease.QuadInOut => Quad.InOut(value),
        Ease.CubicIn => Cubic.In(value),
        Ease.CubicOut => Cubic.Out(value),
        Ease.CubicInOut => Cubic.InOut(value),
        Ease.SineIn => Sine.In(value),
        Ease.SineOut => Sine.Out(value),
        Ease.SineInOut => Sine.InOut(value),
        Ease.BackIn => Back.In(value),
        Ease.BackOut => Back.Out(value),
        Ease.BackInOut => Back.InOut(value),
        Ease.ElasticIn => Elastic.In(value),
        Ease.ElasticOut => Elastic.Out(value),
        Ease.ElasticInOut => Elastic.InOut(value),
        Ease.BounceIn => Bounce.In(value),
        Ease.BounceOut => Bounce.Out(value),
        Ease.BounceInOut => Bounce.InOut(value),
        _ => value,
    };

    public static class Quad
    {
        public static float In(float x) => EaseFunc.InQuad(x);
        public static float Out(float x) => EaseFunc.OutQuad(x);
        public static float InOut(float x) => EaseFunc.InOutQuad(x);
    }

    public static class Cubic
    {
        public static float In(float x) => EaseFunc.InCubic(x);
        public static float Out(float x) => EaseFunc.OutCubic(x);
        public static float InOut(float x) => EaseFunc.InOutCubic(x);
    }

    public static class Sine
    {
        public static float In(float x) => EaseFunc.InSine(x);
        public static float Out(float x) => EaseFunc.OutSine(x);
        public static float InOut(float x) => EaseFunc.InOutSine(x);
    }

    /// <summary>
    /// These curves leave the range 0 to 1, so a blended value passes its start or end on the way.
    /// </summary>
    public static class Back
    {
        public static float In(float x) => EaseFunc.InBack(x);
        public static float Out(float x) => EaseFunc.OutBack(x);
        public static float InOut(float x) => EaseFunc.InOutBack(x);
    }

    public static class Elastic
    {
        public static float In(float x) => EaseFunc.InElastic(x);
        public static float Out(float x) => EaseFunc.OutElastic(x);
        public static float InOut(float x) => EaseFunc.InOutElastic(x);
    }

    public static class Bounce
    {
        public static float In(float x) => EaseFunc.InBounce(x);
        public static float Out(float x) => EaseFunc.OutBounce(x);
        public static float InOut(float x) => EaseFunc.InOutBounce(x);
    }
}
