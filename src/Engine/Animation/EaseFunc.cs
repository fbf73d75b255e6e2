/*
 * Turns progress through a movement into the share of the way that is covered, by stateless
 * formulas that start at or near 0 and end at or near 1. Evaluate picks the formula for an Ease
 * and throws for a value that has none, so a new ease needs an arm there as well as its function.
 * The In forms shape the start and the Out forms the end; the InOut forms join a half-size copy of
 * each at progress .5.
 */
using static System.MathF;

namespace Lumavale.Engine;

/// <summary>The easing curves as plain functions of progress. None of them clamps: outside 0 to 1 the same formula goes on.</summary>
public static class EaseFunc
{
    const float Overshoot = 1.70158f, InOutOvershoot = 2.5949094f; // each lets its curve go a tenth beyond the end
    /// <summary>
    /// Tau / 3 makes one swing last .3 of the progress, because the sines multiply it by 10. The
    /// in-out form doubles its progress first, so with Tau / 4.5 a swing lasts .225.
    /// </summary>
    const float ElasticTurn = Tau / 3, InOutElasticTurn = Tau / 4.5f;

    public static float InSine(float t) => 1 - Cos(t * PI / 2);
    public static float OutSine(float t) => Sin(t * PI / 2);
    public static float InOutSine(float t) => -(Cos(PI * t) - 1) / 2;

    public static float InQuad(float t) => t * t;
    public static float OutQuad(float t) => -t * (t - 2);
    public static float InOutQuad(float t)
    {
        t *= 2;
        // After doubling, the second half runs from 1 to 2: progress .75 becomes 1.5 and gives
        // -(.5 * -1.5 - 1) / 2 = .875.
        return t < 1 ? t * t / 2 : -((t - 1) * (t - 3) - 1) / 2;
    }

    public static float InCubic(float t) => t * t * t;
    public static float OutCubic(float t) => Cube(t - 1) + 1;
    public static float InOutCubic(float t)
    {
        t *= 2;
        return t < 1 ? Cube(t) / 2 : (Cube(t - 2) + 2) / 2;
    }

    public static float InQuart(float t) => Fourth(t);
    /// <summary>
    /// An even power loses the sign of t - 1, so it is subtracted from 1, where OutCubic and
    /// OutQuint add theirs.
    /// </summary>
    public static float OutQuart(float t) => -(Fourth(t - 1) - 1);
    public static float InOutQuart(float t)
    {
        t *= 2;
        return t < 1 ? Fourth(t) / 2 : -(Fourth(t - 2) - 2) / 2;
    }

    public static float InQuint(float t) => Fourth(t) * t;
    public static float OutQuint(float t) => Fourth(t - 1) * (t - 1) + 1;
    public static float InOutQuint(float t)
    {
        t *= 2;
        return t < 1 ? Fourth(t) * t / 2 : (Fourth(t - 2) * (t - 2) + 2) / 2;
    }

    /// <summary>
    /// Starts at 2^-10, about .001, instead of 0; OutExpo likewise ends at about .999.
    /// </summary>
    public static float InExpo(float t) => Pow(2, 10 * (t - 1));
    public static float OutExpo(float t) => 1 - Pow(2, -10 * t);
    public static float InOutExpo(float t)
    {
        t *= 2;
        return t < 1 ? Pow(2, 10 * (t - 1)) / 2 : (2 - Pow(2, -10 * (t - 1))) / 2;
    }

    /// <summary>
    /// Real only from -1 to 1: beyond that, the root of a negative number is NaN. OutCirc has its
    /// limits at 0 and 2, InOutCirc at -.5 and 1.5.
    /// </summary>
    public static float InCirc(float t) => -(Sqrt(1 - t * t) - 1);
    public static float OutCirc(float t) => Sqrt(1 - (t - 1) * (t - 1));
    public static float InOutCirc(float t)
    {
        t *= 2;
        return t < 1 ? -(Sqrt(1 - t * t) - 1) / 2 : (Sqrt(1 - (t - 2) * (t - 2)) + 1) / 2;
    }

    /// <summary>
    /// The ends are returned as they are because the formula alone misses 0 by about .0005 at the
    /// start.
    /// </summary>
    public static float InElastic(float t) => t is 0 or 1 ? t : -Pow(2, 10 * t - 10) * Sin((10 * t - 10.75f) * ElasticTurn);
    public static float OutElastic(float t) => t is 0 or 1 ? t : Pow(2, -10 * t) * Sin((10 * t - .75f) * ElasticTurn) + 1;
    public static float InOutElastic(float t)
    {
        if (t is 0 or 1) return t;
        t *= 2;
        // At progress .5 the sine is -1, so swing is -.5 and both branches meet at .5.
        float swing = Sin((10 * t - 11.125f) * InOutElasticTurn) / 2;
        return t < 1 ? -Pow(2, 10 * t - 10) * swing : Pow(2, 10 - 10 * t) * swing + 1;
    }

    /// <summary>
    /// Negative until t reaches about .63, with its lowest point, -.1, near .42.
    /// </summary>
    public static float InBack(float t) => t * t * ((Overshoot + 1) * t - Overshoot);
    public static float OutBack(float t)
    {
        t -= 1;
        return t * t * ((Overshoot + 1) * t + Overshoot) + 1;
    }
    public static float InOutBack(float t)
    {
        t *= 2;
        if (t < 1) return t * t * ((InOutOvershoot + 1) * t - InOutOvershoot) / 2;
        t -= 2;
        return (t * t * ((InOutOvershoot + 1) * t + InOutOvershoot) + 2) / 2;
    }

    public static float InBounce(float t) => 1 - OutBounce(1 - t);
    /// <summary>
    /// Four parabolas, each shifted to its own lowest point and raised so that neighbours meet at
    /// 1. The dips after the first fall shrink to a quarter each time: .25, .0625, .015625. At t =
    /// .5 the second arc gives about .016 + .75 = .766.
    /// </summary>
    public static float OutBounce(float t) => t switch
    {
        < 1 / 2.75f => Fall(t),
        < 2 / 2.75f => Fall(t - 1.5f / 2.75f) + .75f,
        < 2.5f / 2.75f => Fall(t - 2.25f / 2.75f) + .9375f,
        _ => Fall(t - 2.625f / 2.75f) + .984375f,
    };
    public static float InOutBounce(float t) => t < .5f ? (1 - OutBounce(1 - 2 * t)) / 2 : OutBounce(2 * t - 1) / 2 + .5f;

    /// <summary>
    /// Exactly .5 still gives 0.
    /// </summary>
    public static float Snap(float t) => t > .5f ? 1 : 0;

    /// <summary>
    /// Evaluates the easing of this name. Throws for <see cref="Ease.AnimationCurve"/> and <see cref="Ease.Custom"/>, which have no formula, and for unknown
    /// numbers.
    /// </summary>
    public static float Evaluate(Ease ease, float t) => ease switch
    {
        Ease.Unset or Ease.Linear => t,
        Ease.InSine => InSine(t),
        Ease.OutSine => OutSine(t),
        Ease.InOutSine => InOutSine(t),
        Ease.InQuad => InQuad(t),
        Ease.OutQuad => OutQuad(t),
        Ease.InOutQuad => InOutQuad(t),
        Ease.InCubic => InCubic(t),
        Ease.OutCubic => OutCubic(t),
        Ease.InOutCubic => InOutCubic(t),
        Ease.InQuart => InQuart(t),
        Ease.OutQuart => OutQuart(t),
        Ease.InOutQuart => InOutQuart(t),
        Ease.InQuint => InQuint(t),
        Ease.OutQuint => OutQuint(t),
        Ease.InOutQuint => InOutQuint(t),
        Ease.InExpo => InExpo(t),
        Ease.OutExpo => OutExpo(t),
        Ease.InOutExpo => InOutExpo(t),
        Ease.InCirc => InCirc(t),
        Ease.OutCirc => OutCirc(t),
        Ease.InOutCirc => InOutCirc(t),
        Ease.InElastic => InElastic(t),
        Ease.OutElastic => OutElastic(t),
        Ease.InOutElastic => InOutElastic(t),
        Ease.InBack => InBack(t),
        Ease.OutBack => OutBack(t),
        Ease.InOutBack => InOutBack(t),
        Ease.InBounce => InBounce(t),
        Ease.OutBounce => OutBounce(t),
        Ease.InOutBounce => InOutBounce(t),
        Ease.Snap => Snap(t),
        _ => throw new InvalidOperationException($"Invalid easing enum: {(int)ease}"),
    };

    static float Cube(float t) => t * t * t;
    static float Fourth(float t) => t * t * (t * t);

    /// <summary>A falling ball's way, which reaches 1 after 1 / 2.75.</summary>
    static float Fall(float t) => 7.5625f * t * t;
}
