using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// A movement that any object can make, relative to where it stands; <c>content/motions</c> has a file for each. Its curves run from 0 to 1 over its length.
/// Motions of one object add up: a wobble on top of a hop. A motion that starts away from rest (grow, fly in) is an entrance: it undoes what has hidden or
/// moved the object before.
/// </summary>
public sealed class Motion : Asset
{
    /// <summary>Seconds; a state can set others (<see cref="MotionStep.For"/>).</summary>
    public float Length { get; set; } = .3f;

    /// <summary>
    /// How far it goes where <see cref="Move"/> is 1, in cells of the board (120 pixels in the interface). A state can set another
    /// (<see cref="MotionStep.By"/>).
    /// </summary>
    public Vector2 By { get; set; } = new(0, 1);

    /// <summary>The share of <see cref="By"/> that is covered; <see cref="MoveX"/> and <see cref="MoveY"/> add to it in one direction.</summary>
    public Curve Move { get; set; }
    public Curve MoveX { get; set; }
    public Curve MoveY { get; set; }

    /// <summary>In degrees, counter-clockwise.</summary>
    public Curve Turn { get; set; }

    /// <summary>Factors; <see cref="ScaleX"/> and <see cref="ScaleY"/> are multiplied with it.</summary>
    public Curve Scale { get; set; }
    public Curve ScaleX { get; set; }
    public Curve ScaleY { get; set; }

    /// <summary>True to scale from the object's foot instead of its pivot, for what stands on something.</summary>
    public bool Stands { get; set; }

    public Curve Opacity { get; set; }

    /// <summary>True for every motion that starts away from rest; set it for one that brings the object back without any movement.</summary>
    public bool IsEntrance { get; set; }

    /// <summary>The parts of the pose that the motion changes.</summary>
    internal PoseParts Parts { get; private set; }

    /// <summary>The parts that are away from rest when the motion starts, and when it ends.</summary>
    internal PoseParts StartsAway { get; private set; }
    internal PoseParts EndsAway { get; private set; }

    protected internal override void OnLoaded()
    {
        Parts = PoseParts.None;
        if (!Move.IsEmpty || !MoveX.IsEmpty || !MoveY.IsEmpty) Parts |= PoseParts.Move;
        if (!Turn.IsEmpty) Parts |= PoseParts.Turn;
        if (!Scale.IsEmpty || !ScaleX.IsEmpty || !ScaleY.IsEmpty) Parts |= PoseParts.Scale;
        if (!Opacity.IsEmpty) Parts |= PoseParts.Opacity;
        StartsAway = At(0, Vector2.One, 1).Away;
        EndsAway = At(1, Vector2.One, 1).Away;
        IsEntrance |= StartsAway != PoseParts.None;
        if (Length == 0) StartsAway = PoseParts.None; // or a Vanish would hide its object before its time
    }

    /// <param name="amount">1 as written; 2 goes twice as far from rest. The opacity is always as written.</param>
    internal Pose At(float share, Vector2 by, float amount)
    {
        float move = Move.Evaluate(share);
        var scale = new Vector2(Factor(ScaleX, share), Factor(ScaleY, share)) * Factor(Scale, share);
        return new Pose(
            new Vector2(move + MoveX.Evaluate(share), move + MoveY.Evaluate(share)) * by * amount,
            Turn.Evaluate(share) * amount,
            Vector2.One + (scale - Vector2.One) * amount,
            Factor(Opacity, share));
    }

    static float Factor(Curve curve, float share) => curve.IsEmpty ? 1 : curve.Evaluate(share);
}
