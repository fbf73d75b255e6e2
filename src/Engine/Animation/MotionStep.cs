using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Plays a <see cref="Engine.Motion"/> on an object. At the end the object stays where the motion has brought it.</summary>
public sealed class MotionStep : AnimatorStep
{
    AnimatedObject target = null!;

    /// <summary>In a template, the name of the step's element is the motion's: <c>Wobble</c>.</summary>
    public Motion Motion { get; set; } = null!;

    /// <summary>Null for the animator's own object.</summary>
    public SceneObject? On { get; set; }

    /// <summary>Seconds for one round; 0 for the motion's own length.</summary>
    public float For { get; set; }

    public int Times { get; set; } = 1;

    /// <summary>Factor for how far the motion goes from rest.</summary>
    public float Amount { get; set; } = 1;

    /// <summary>Replaces <see cref="Motion.By"/>; null to keep it.</summary>
    public Vector2? By { get; set; }

    public override float Length => Round * Times;

    float Round => For > 0 ? For : Motion.Length;

    protected internal override void Bind(Animator animator) => target = animator.Animate(On ?? animator.Object);

    protected internal override void Show(float time)
    {
        time -= At;
        float share = time < 0 ? 0
            : time >= Length ? 1
            : time % Round / Round;
        target.Join(Motion, Motion.At(share, By ?? Motion.By, Amount), hasBegun: time >= 0);
    }
}
