using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// A small store of tweens that keeps its records in one list and hands out numbers instead of references. It is for large numbers of values; the screens
/// use the tweens of the engine.
/// </summary>
public static partial class OVTween
{
    public static readonly List<Tween> Tweens = [];

    /// <summary>Moves a value from its present state to <paramref name="endValue"/>.</summary>
    public static TweenBuilder To(Func<Vector3> get, Action<Vector3> set, Vector3 endValue, float duration)
    {
        var handle = CreateNewTween();
        Tweens[handle.Index] = Tweens[handle.Index] with
        {
            Duration = duration,
            Easing = Ease.Linear,
            Start = new Vector4(get(), 0),
            End = new Vector4(endValue, 0),
            SetCallback = (value, _) => set(new Vector3(value.X, value.Y, value.Z)),
        };
        return new TweenBuilder(handle);
    }

    /// <summary>True until the tween has ended. False, too, when a later tween has taken its place.</summary>
    public static bool IsAlive(TweenHandle handle) =>
        handle.Index < Tweens.Count && Tweens[handle.Index].Generation == handle.Generation && Tweens[handle.Index].IsAlive;

    internal static TweenHandle CreateNewTween()
    {
        int index = Tweens.FindIndex(tween => !tween.IsAlive);
        if (index < 0)
        {
            index = Tweens.Count;
            Tweens.Add(default);
        }
        var fresh = new Tween { IsAlive = true, Generation = Tweens[index].Generation + 1 };
        Tweens[index] = fresh;
        return new TweenHandle(index, fresh.Generation);
    }

    /// <summary>Runs at the end of each frame's update. A tween that fails is logged and ends; the others go on.</summary>
    internal static void UpdateTweens()
    {
        int count = Tweens.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = Tweens[i];
            if (!tween.IsAlive || tween.IsPaused || tween.UpdateType != UpdateType.Standard) continue;
            try { tween.Update(Time.Delta); }
            catch (Exception error)
            {
                EngineLog.Exception(error, nameof(OVTween));
                tween.IsAlive = false;
            }
            Tweens[i] = tween;
        }
    }

    [BeforeFirstScene]
    static void Init()
    {
        Tweens.Clear();
        Tweens.TrimExcess();
        FrameLoop.Each(FramePoint.Update, UpdateTweens);
    }

    /// <summary>An index in <see cref="Tweens"/>, and the number of tweens that this place has held so far.</summary>
    public readonly record struct TweenHandle(int Index, int Generation);

    public readonly record struct TweenBuilder(TweenHandle TweenHandle);

    public enum UpdateType { Standard, Manual }

    public enum LoopType { Reset, YoYo }

    public delegate float EaseDelegate(float t);
    public delegate void TweenUpdate(float amount, Vector4 start, Vector4 end, EngineObject? target);
    public delegate void TweenSet(Vector4 value, EngineObject? target);
    public delegate Vector4 TweenGet(EngineObject? target);
}
