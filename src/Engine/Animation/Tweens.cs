using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Makes tweens and advances them. A tween's time runs from the frame after the one that made it, so that it ends together with a wait of the same length. A
/// finished tween is pooled and used again.
/// </summary>
public static class Tweens
{
    static readonly List<Tween> runningTweens = [];

    /// <summary>The easing of a tween that names none.</summary>
    public static Ease DefaultEase => Ease.OutQuad;

    // ---- Making ----

    /// <summary>Moves a value to <paramref name="end"/>, from what it is when the tween begins.</summary>
    public static Tween To(Func<float> get, Action<float> set, float end, float seconds) =>
        Make(seconds, new Vector4(end, 0, 0, 0), get, set,
            static c => new Vector4(((Func<float>)c.Get!)(), 0, 0, 0), static (c, v) => ((Action<float>)c.Set!)(v.X));

    /// <summary>Moves a whole number; <paramref name="set"/> is called only when it changes.</summary>
    public static Tween To(Func<int> get, Action<int> set, int end, float seconds) =>
        Make(seconds, new Vector4(end, 0, 0, 0), get, set, static c => new Vector4(((Func<int>)c.Get!)(), 0, 0, 0), static (c, v) =>
        {
            int value = (int)MathF.Round(v.X);
            if (value != ((Func<int>)c.Get!)()) ((Action<int>)c.Set!)(value);
        });

    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 end, float seconds) =>
        Make(seconds, new Vector4(end, 0, 0), get, set,
            static c => new Vector4(((Func<Vector2>)c.Get!)(), 0, 0), static (c, v) => ((Action<Vector2>)c.Set!)(new Vector2(v.X, v.Y)));

    public static Tween To(Func<Color> get, Action<Color> set, Color end, float seconds) =>
        Make(seconds, TweenCore.Pack(end), get, set,
            static c => TweenCore.Pack(((Func<Color>)c.Get!)()), static (c, v) => ((Action<Color>)c.Set!)(TweenCore.Unpack(v)));

    /// <summary>An empty sequence; see <see cref="Tween.Append"/>, <see cref="Tween.Join"/>, <see cref="Tween.Insert"/> and <see cref="Tween.Call(Action)"/>.</summary>
    public static Tween Sequence() => Add(TweenCore.Take(isSequence: true));

    /// <summary>Calls the action after some time, unless it is killed before.</summary>
    public static Tween Call(float seconds, Action action) => Sequence().Call(seconds, action);

    /// <summary>For tweens of an object's own values: read and write get the object from <see cref="TweenCore.Target"/>, so that nothing is allocated.</summary>
    internal static Tween Make(
        float seconds, Vector4 end, object target, Func<TweenCore, Vector4> read, Action<TweenCore, Vector4> write, TweenPath path = default)
    {
        var core = TweenCore.Take(isSequence: false);
        core.Duration = Math.Max(0, seconds);
        core.End = end;
        core.Target = target;
        core.Read = read;
        core.Write = write;
        core.Path = path;
        return Add(core);
    }

    static Tween Make(float seconds, Vector4 end, Delegate get, Delegate set, Func<TweenCore, Vector4> read, Action<TweenCore, Vector4> write)
    {
        var tween = Make(seconds, end, target: get, read, write); // no object owns the value, so the getter stands in for one
        tween.Core!.Get = get;
        tween.Core.Set = set;
        return tween;
    }

    static Tween Add(TweenCore core)
    {
        MainThread.Require("A tween");
        var tween = new Tween(core);
        runningTweens.Add(tween);
        return tween;
    }

    // ---- Stepping ----

    /// <summary>Advances all tweens but the manual ones; called once a frame, before the animators.</summary>
    internal static void Run()
    {
        int count = runningTweens.Count;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            var tween = runningTweens[i];
            if (!tween.IsActive || tween.Core!.Parent != null) continue;
            if (!tween.Core.IsManual)
            {
                float delta = tween.Core.IsUnscaled ? Time.UnscaledDelta : Time.Delta;
                tween.Core.Advance(tween.Core.FirstFrame == Time.Frame ? 0 : delta);
            }
            runningTweens[kept++] = tween;
        }
        runningTweens.RemoveRange(kept, count - kept);
    }

    /// <summary>
    /// Advances the <see cref="Tween.Manual"/> tweens by <paramref name="delta"/> seconds; those that are also <see cref="Tween.Unscaled"/>, by
    /// <paramref name="unscaledDelta"/>.
    /// </summary>
    public static void RunManual(float delta, float unscaledDelta)
    {
        int count = runningTweens.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = runningTweens[i];
            if (tween.IsActive && tween.Core is { IsManual: true, Parent: null } core) core.Advance(core.IsUnscaled ? unscaledDelta : delta);
        }
    }

    /// <summary>Ends every tween of an object's own values. Tweens made from a getter and a setter belong to no object and go on.</summary>
    public static void Kill(EngineObject target, bool complete = false)
    {
        int count = runningTweens.Count;
        for (int i = 0; i < count; i++)
            if (runningTweens[i].IsActive && runningTweens[i].Core!.Target == target) runningTweens[i].Kill(complete);
    }

    [BeforeFirstScene]
    static void Reset() => runningTweens.Clear();
}
