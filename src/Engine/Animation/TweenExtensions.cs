using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Tweens of an object's own values: moves, turns and scales to a value, and those that come back to where they began (shakes, punches). Other values are
/// tweened with <see cref="Tweens.To(Func{float}, Action{float}, float, float)"/>.
/// </summary>
public static class TweenExtensions
{
    // ---- Pose ----

    /// <summary>Moves to a place in the world.</summary>
    public static Tween MoveTo(this SceneObject target, Vector2 position, float seconds) =>
        Tweens.Make(seconds, new Vector4(position, 0, 0), target, ReadPosition, static (c, v) => Object(c).Position = new Vector2(v.X, v.Y));

    public static Tween LocalMoveTo(this SceneObject target, Vector2 position, float seconds) =>
        Tweens.Make(seconds, new Vector4(position, 0, 0), target, ReadLocalPosition, WriteLocalPosition);

    public static Tween LocalMoveXTo(this SceneObject target, float x, float seconds) =>
        Tweens.Make(seconds, new Vector4(x), target, ReadLocalPosition, static (c, v) => Object(c).LocalPosition = Object(c).LocalPosition with { X = v.X });

    public static Tween LocalMoveYTo(this SceneObject target, float y, float seconds) =>
        Tweens.Make(seconds, new Vector4(y), target, ReadLocalPosition, static (c, v) => Object(c).LocalPosition = Object(c).LocalPosition with { Y = v.Y });

    /// <summary>Moves by <paramref name="way"/> from where the object is when the tween begins, in its parent's coordinates.</summary>
    public static Tween LocalMoveBy(this SceneObject target, Vector2 way, float seconds) =>
        Relative(Tweens.Make(seconds, new Vector4(way, 0, 0), target, ReadLocalPosition, WriteLocalPosition));

    public static Tween ScaleTo(this SceneObject target, float scale, float seconds) => target.ScaleTo(new Vector2(scale), seconds);

    public static Tween ScaleTo(this SceneObject target, Vector2 scale, float seconds) =>
        Tweens.Make(seconds, new Vector4(scale, 0, 0), target, ReadScale, WriteScale);

    /// <summary>Turns to an angle in the world, the shorter way round.</summary>
    public static Tween RotateTo(this SceneObject target, float degrees, float seconds) =>
        Tweens.Make(seconds, new Vector4(degrees), target, static c => Shorten(c, Object(c).Rotation), static (c, v) => Object(c).Rotation = v.Z);

    public static Tween LocalRotateTo(this SceneObject target, float degrees, float seconds) =>
        Tweens.Make(seconds, new Vector4(degrees), target, static c => Shorten(c, Object(c).LocalRotation), WriteRotation);

    // ---- There and back ----

    /// <param name="strength">How far it goes, in its parent's coordinates.</param>
    /// <param name="vibrato">How many times a second it changes sides.</param>
    /// <param name="randomness">Each side lies opposite the one before, give or take this many degrees.</param>
    public static Tween ShakePosition(
        this SceneObject target, float seconds, Vector2 strength, float vibrato = 10, float randomness = 90, bool fadeOut = true) =>
        Tweens.Make(seconds, new Vector4(strength, 0, 0), target, ReadLocalPosition, WriteLocalPosition, Shake(vibrato, randomness, fadeOut));

    /// <inheritdoc cref="ShakePosition"/>
    /// <param name="strength">In degrees.</param>
    public static Tween ShakeRotation(this SceneObject target, float seconds, float strength, float vibrato = 10, float randomness = 90, bool fadeOut = true) =>
        Tweens.Make(seconds, new Vector4(0, 0, strength, 0), target, ReadRotation, WriteRotation, Shake(vibrato, randomness, fadeOut));

    /// <inheritdoc cref="ShakePosition"/>
    /// <param name="strength">By how much the scale changes.</param>
    public static Tween ShakeScale(this SceneObject target, float seconds, Vector2 strength, float vibrato = 10, float randomness = 90, bool fadeOut = true) =>
        Tweens.Make(seconds, new Vector4(strength, 0, 0), target, ReadScale, WriteScale, Shake(vibrato, randomness, fadeOut));

    /// <summary>Swings to both sides, at first by almost <paramref name="degrees"/>, then ever less.</summary>
    public static Tween PunchRotation(this SceneObject target, float seconds, float degrees, float vibrato = 10) =>
        Tweens.Make(seconds, new Vector4(0, 0, degrees, 0), target, ReadRotation, WriteRotation, new TweenPath(TweenPathKind.Punch, vibrato));

    // ---- Looks ----

    public static Tween FadeTo(this Renderer target, float alpha, float seconds) =>
        Tweens.Make(seconds, new Vector4(alpha), target,
            static c => new Vector4(((Renderer)c.Target!).Tint.A),
            static (c, v) => ((Renderer)c.Target!).Tint = ((Renderer)c.Target!).Tint.WithAlpha(v.X));

    public static Tween ColorTo(this Renderer target, Color color, float seconds) =>
        Tweens.Make(seconds, TweenCore.Pack(color), target,
            static c => TweenCore.Pack(((Renderer)c.Target!).Tint),
            static (c, v) => ((Renderer)c.Target!).Tint = TweenCore.Unpack(v));

    public static Tween FadeTo(this UIGroup target, float opacity, float seconds) =>
        Tweens.Make(seconds, new Vector4(opacity), target,
            static c => new Vector4(((UIGroup)c.Target!).Opacity),
            static (c, v) => ((UIGroup)c.Target!).Opacity = v.X);

    // ---- Rectangles ----

    public static Tween AnchoredMoveTo(this UIRect target, Vector2 position, float seconds) =>
        Tweens.Make(seconds, new Vector4(position, 0, 0), target,
            static c => new Vector4(((UIRect)c.Target!).AnchoredPosition, 0, 0),
            static (c, v) => ((UIRect)c.Target!).AnchoredPosition = new Vector2(v.X, v.Y));

    /// <summary>Changes the height that the element asks of its parent's layout, for rows that open and close.</summary>
    public static Tween HeightTo(this UILayoutElement target, float height, float seconds) =>
        Tweens.Make(seconds, new Vector4(height), target,
            static c => new Vector4(HeightOf((UILayoutElement)c.Target!)),
            static (c, v) => ((UILayoutElement)c.Target!).Height = v.X);

    static float HeightOf(UILayoutElement element) => element.Height >= 0 ? element.Height : element.Object.Rect?.Size.Y ?? 0;

    // ---- Reading and writing ----

    static SceneObject Object(TweenCore core) => (SceneObject)core.Target!;

    static Vector4 ReadPosition(TweenCore core) => Pair(Object(core).Position);
    static Vector4 ReadLocalPosition(TweenCore core) => Pair(Object(core).LocalPosition);
    static void WriteLocalPosition(TweenCore core, Vector4 value) => Object(core).LocalPosition = new Vector2(value.X, value.Y);
    static Vector4 ReadScale(TweenCore core) => Pair(Object(core).LocalScale);
    static void WriteScale(TweenCore core, Vector4 value) => Object(core).LocalScale = new Vector2(value.X, value.Y);
    // An angle is the third value: TweenPath keeps that one for shakes of a single number.
    static Vector4 ReadRotation(TweenCore core) => new(Object(core).LocalRotation);
    static void WriteRotation(TweenCore core, Vector4 value) => Object(core).LocalRotation = value.Z;

    static Vector4 Pair(Vector2 value) => new(value, 0, 0);

    static Tween Relative(Tween tween)
    {
        tween.Core!.IsRelative = true;
        return tween;
    }

    static TweenPath Shake(float vibrato, float randomness, bool fadeOut) =>
        new(TweenPathKind.Shake, vibrato, randomness, fadeOut, (uint)Chance.Range(0, int.MaxValue));

    /// <summary>Moves the end by whole turns, so that it lies at most half a turn from the start.</summary>
    static Vector4 Shorten(TweenCore core, float start)
    {
        float way = core.End.Z - start;
        core.End = new Vector4(start + way - 360 * MathF.Round(way / 360));
        return new Vector4(start);
    }
}
