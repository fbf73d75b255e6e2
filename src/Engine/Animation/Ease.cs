namespace Lumavale.Engine;

/// <summary>
/// How a value travels from its start to its end; <see cref="EaseFunc"/> holds the formulas. The numbers stay as they are: the server's documents may use them.
/// </summary>
public enum Ease
{
    /// <summary>Not chosen: <see cref="EaseFunc"/> takes it as linear, a tween as <see cref="Tweens.DefaultEase"/>.</summary>
    Unset = 0,
    Linear = 1,
    InSine = 2, OutSine = 3, InOutSine = 4,
    InQuad = 5, OutQuad = 6, InOutQuad = 7,
    InCubic = 8, OutCubic = 9, InOutCubic = 10,
    InQuart = 11, OutQuart = 12, InOutQuart = 13,
    InQuint = 14, OutQuint = 15, InOutQuint = 16,
    InExpo = 17, OutExpo = 18, InOutExpo = 19,
    InCirc = 20, OutCirc = 21, InOutCirc = 22,
    InElastic = 23, OutElastic = 24, InOutElastic = 25,
    InBack = 26, OutBack = 27, InOutBack = 28,
    InBounce = 29, OutBounce = 30, InOutBounce = 31,
    /// <summary>Jumps from the start to the end at half the time.</summary>
    Snap = 36,
    /// <summary>Follows a curve that is given with it.</summary>
    AnimationCurve = 37,
    /// <summary>Follows a function that is given with it.</summary>
    Custom = 38,
}
