using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// An object that an animator moves. Motions start from its rest: the position, rotation, scale and opacity that the game has set. A value that differs from
/// the one written here last was set by the game and is the new rest. Nothing is written to an object at rest.
/// </summary>
sealed class AnimatedObject(SceneObject target)
{
    Vector2 restPosition, writtenPosition, restScale, writtenScale;
    float restRotation, writtenRotation, restOpacity, writtenOpacity;
    PoseParts heldParts;
    UIGroup? group;
    Renderer? renderer;
    Pose poseLeftBehind = Pose.Rest, statePose = Pose.Rest, shownPose = Pose.Rest, interruptedPose;
    PoseParts touchedParts, forgottenParts;

    public SceneObject Target => target;

    /// <summary>Starts a new pose. <see cref="Join"/> then adds the motions of one state, in the order in which they begin.</summary>
    public void BeginPose()
    {
        statePose = Pose.Rest;
        touchedParts = PoseParts.None;
        forgottenParts = PoseParts.None;
    }

    public void Join(Motion motion, Pose pose, bool hasBegun)
    {
        // Before a motion begins, its start shows only in parts of the pose that no earlier motion of the state moves.
        var startParts = hasBegun ? motion.StartsAway : motion.StartsAway & ~touchedParts;
        if (!hasBegun) pose = Pose.Rest.With(startParts, pose);
        if (motion.Stands) pose = pose with { Move = pose.Move + new Vector2(0, (pose.Scale.Y - 1) * Foot) };
        statePose = statePose.With(startParts, Pose.Rest).Join(pose);
        touchedParts |= motion.Parts;
        // An entrance replaces all that earlier states have left; any other motion replaces only the parts that it ends away from rest.
        bool showsEntrance = hasBegun ? motion.IsEntrance : startParts != PoseParts.None;
        if (showsEntrance) forgottenParts = PoseParts.All;
        else if (hasBegun) forgottenParts |= motion.EndsAway;
    }

    /// <summary>The pose of the current state, joined with what earlier states have left away from rest.</summary>
    Pose Whole => poseLeftBehind.With(forgottenParts, Pose.Rest).Join(statePose);

    /// <summary>Keeps the present pose for the states that follow.</summary>
    public void Leave()
    {
        poseLeftBehind = Whole;
        interruptedPose = shownPose;
    }

    public void ForgetLeft() => poseLeftBehind = Pose.Rest;

    /// <param name="interruption">Weight of the pose that was shown when the state began: from 1 down to 0. An entrance ignores it.</param>
    public void Show(float interruption)
    {
        var pose = interruption <= 0 || forgottenParts == PoseParts.All ? Whole : Pose.Lerp(Whole, interruptedPose, interruption);
        if (pose == shownPose && heldParts == PoseParts.None) return;
        shownPose = pose;
        if (Holds(PoseParts.Move, pose.Move != default))
        {
            if (Position != writtenPosition) restPosition = RestPosition;
            Position = restPosition + pose.Move * (target.Rect == null ? 1 : Picture.PixelsPerUnit);
            writtenPosition = Position;
            target.Rect?.PlaceBeforeAnimation = pose.Move != default ? restPosition : null;
        }
        if (Holds(PoseParts.Turn, pose.Turn != 0))
        {
            if (target.LocalRotation != writtenRotation) restRotation = target.RestRotation;
            writtenRotation = restRotation + pose.Turn;
            target.LocalRotation = writtenRotation;
            target.RotationBeforeAnimation = pose.Turn != 0 ? restRotation : null;
        }
        if (Holds(PoseParts.Scale, pose.Scale != Vector2.One))
        {
            if (target.LocalScale != writtenScale) restScale = target.RestScale;
            writtenScale = restScale * pose.Scale;
            target.LocalScale = writtenScale;
            target.ScaleBeforeAnimation = pose.Scale != Vector2.One ? restScale : null;
        }
        if (Holds(PoseParts.Opacity, pose.Opacity != 1))
        {
            if (Opacity != writtenOpacity) restOpacity = Opacity;
            Opacity = restOpacity * pose.Opacity;
            writtenOpacity = Opacity; // a group keeps it between 0 and 1
        }
    }

    /// <summary>Puts the object back to its rest at once.</summary>
    public void Reset()
    {
        poseLeftBehind = Pose.Rest;
        BeginPose();
        Show(0);
    }

    /// <summary>
    /// True while the part is away from rest, and once more when it returns, so that its rest is written. Reads the rest when the part leaves it.
    /// </summary>
    bool Holds(PoseParts part, bool isAway)
    {
        bool wasHeld = (heldParts & part) != 0;
        if (isAway && !wasHeld)
        {
            heldParts |= part;
            switch (part)
            {
                case PoseParts.Move: (writtenPosition, restPosition) = (Position, RestPosition); break;
                case PoseParts.Turn: (writtenRotation, restRotation) = (target.LocalRotation, target.RestRotation); break;
                case PoseParts.Scale: (writtenScale, restScale) = (target.LocalScale, target.RestScale); break;
                case PoseParts.Opacity:
                    restOpacity = Opacity;
                    writtenOpacity = restOpacity;
                    break;
            }
        }
        else if (!isAway) heldParts &= ~part;
        return isAway || wasHeld;
    }

    Vector2 Position
    {
        get => target.Rect?.AnchoredPosition ?? target.LocalPosition;
        set
        {
            if (target.Rect is { } rect) rect.AnchoredPosition = value;
            else target.LocalPosition = value;
        }
    }

    Vector2 RestPosition => target.Rect?.RestPlace ?? target.LocalPosition;

    /// <summary>How far the object reaches below its pivot, in cells.</summary>
    float Foot => target.Rect is { } rect ? -rect.Area.Bottom / Picture.PixelsPerUnit : -(target.GetBelow<Renderer>()?.Bounds.Bottom ?? -.5f);

    /// <summary>Opacity of the picture's tint where the object is a single picture; else of its <see cref="UIGroup"/>, which is added if missing.</summary>
    float Opacity
    {
        get
        {
            if (group == null && renderer == null)
            {
                group = target.Get<UIGroup>();
                if (group == null && target.Children.Count == 0) renderer = target.Get<Renderer>();
                if (renderer == null) group ??= target.Add<UIGroup>();
            }
            return renderer?.Tint.A ?? group!.Opacity;
        }
        set
        {
            if (renderer != null) renderer.Tint = renderer.Tint.WithAlpha(value);
            else group!.Opacity = value;
        }
    }
}
