using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// What stands behind a <see cref="Tween"/>: one value on its way, or a sequence with its parts. <see cref="Seek"/> puts it at any time since its start;
/// all else is book-keeping. It goes back to the pool when it is over, and its <see cref="Life"/> changes, so that old handles see it.
/// </summary>
sealed class TweenCore
{
    static readonly Stack<TweenCore> free = new();

    readonly List<(float Start, TweenCore? Tween, Action? Call)> parts = [];
    TaskCompletionSource? over;
    Vector4 start;
    float elapsed;
    int round;
    bool isSequence, hasBegun, isDone;
    /// <summary>Calls up to this part have been made in the current round.</summary>
    int called;
    /// <summary>Changes when a callback restarts or ends what is just being moved.</summary>
    int play;

    public int Life { get; private set; }
    public int FirstFrame { get; private set; }

    // What is set from outside
    public TweenCore? Parent { get; private set; }
    public object? Target;
    public Delegate? Get, Set;
    public Func<TweenCore, Vector4>? Read;
    public Action<TweenCore, Vector4>? Write;
    public Vector4 End;
    public TweenPath Path;
    public bool IsRelative;
    public Easing Easing;
    public float Duration, Delay;
    public int Rounds;
    public bool BackAndForth, IsUnscaled, IsManual, IsPaused;
    public Action? Completed, Killed, Ended;

    /// <summary>Start of the part that was added last.</summary>
    public float LastStart { get; private set; }

    public Task Over => (over ??= new TaskCompletionSource()).Task;

    float Length => Rounds < 0 ? float.PositiveInfinity : Delay + Duration * Rounds;

    public static Vector4 Pack(Color color) => new(color.R, color.G, color.B, color.A);

    public static Color Unpack(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    public static TweenCore Take(bool isSequence)
    {
        var core = free.TryPop(out var used) ? used : new TweenCore();
        (core.isSequence, core.Rounds, core.Easing, core.FirstFrame) = (isSequence, 1, Tweens.DefaultEase, Time.Frame);
        return core;
    }

    // ---- Parts of a sequence ----

    public void Insert(float time, TweenCore tween)
    {
        if (!isSequence) throw new InvalidOperationException("Only a sequence can hold other tweens");
        if (tween.Rounds < 0) throw new InvalidOperationException("A sequence can't hold an endless tween");
        tween.Parent = this;
        Insert(time, tween, null, tween.Length);
    }

    public void Insert(float time, Action call)
    {
        if (!isSequence) throw new InvalidOperationException("Only a sequence can hold a call");
        Insert(time, null, call, 0);
    }

    void Insert(float time, TweenCore? tween, Action? call, float length)
    {
        int index = parts.Count;
        while (index > 0 && parts[index - 1].Start > time) index--;
        parts.Insert(index, (time, tween, call));
        LastStart = time;
        Duration = Math.Max(Duration, time + length);
    }

    // ---- Time ----

    public void Advance(float delta)
    {
        if (IsPaused) return;
        if (Target is EngineObject { IsDestroyed: true })
        {
            Kill();
            return;
        }
        int current = play;
        try
        {
            elapsed += delta;
            if (Seek(elapsed) && current == play && elapsed >= Length) Finish(Completed);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, $"Tween of {Target}");
            if (current == play) Kill();
        }
    }

    /// <summary>Puts everything where it belongs at this time since the start. False when a callback has taken the tween elsewhere.</summary>
    bool Seek(float time)
    {
        time -= Delay;
        if (time < 0) return !hasBegun || Put(0, 0);
        int now = Duration <= 0 ? 0 : (int)Math.Min(Rounds < 0 ? int.MaxValue : Rounds - 1, time / Duration);
        // A sequence plays each of its rounds to the end, so that none of its calls is lost.
        for (int passed = round; isSequence && passed < now; passed++)
            if (!Put(Duration, passed)) return false;
        return Put(Math.Min(Duration, time - now * Duration), now);
    }

    bool Put(float time, int inRound)
    {
        bool isBack = BackAndForth && inRound % 2 != 0;
        if (isSequence)
        {
            if (inRound != round && !BackAndForth) PutPartsBack();
            (round, hasBegun) = (inRound, true);
            return isBack ? PutPartsBackTo(Duration - time) : PutParts(time);
        }
        if (!hasBegun)
        {
            start = Read!(this);
            hasBegun = true;
        }
        round = inRound;
        float share = Duration <= 0 ? 1 : time / Duration;
        if (isBack) share = 1 - share;
        Write!(this, Path.Kind != TweenPathKind.Straight ? start + Path.Offset(End, share, Duration)
            : start + (IsRelative ? End : End - start) * Easing.Evaluate(share));
        return true;
    }

    bool PutParts(float time)
    {
        int current = play;
        for (int i = 0; i < parts.Count && parts[i].Start <= time; i++)
        {
            var (from, tween, call) = parts[i];
            if (tween == null)
            {
                if (i < called) continue;
                called = i + 1;
                call!();
            }
            else if (!tween.isDone)
            {
                tween.isDone = time >= from + tween.Length;
                if (!tween.Seek(time - from)) return false;
                if (tween.isDone && current == play) tween.EndAsPart(tween.Completed);
            }
            if (current != play) return false;
        }
        return true;
    }

    /// <summary>On the way back, calls are not made.</summary>
    bool PutPartsBackTo(float time)
    {
        called = 0;
        for (int i = parts.Count - 1; i >= 0; i--)
        {
            var (from, tween, _) = parts[i];
            if (tween == null || time >= from + tween.Length) continue;
            tween.isDone = false;
            if (!tween.Seek(Math.Max(0, time - from))) return false;
        }
        return true;
    }

    /// <summary>A part stays with its sequence after its end: that may play it again.</summary>
    void EndAsPart(Action? callback)
    {
        isDone = true;
        var (ended, waiting) = (Ended, over);
        try { callback?.Invoke(); }
        finally
        {
            ended?.Invoke();
            waiting?.TrySetResult();
        }
    }

    // ---- Play ----

    public void Restart(bool includeDelay)
    {
        play++;
        PutBack();
        (elapsed, round, IsPaused, FirstFrame) = (includeDelay ? 0 : Delay, 0, false, Time.Frame);
    }

    void PutBack()
    {
        if (isSequence) PutPartsBack();
        else if (hasBegun) Write!(this, start);
        (round, isDone) = (0, false);
    }

    /// <summary>The last part first, so that what several parts moved ends where the first one found it.</summary>
    void PutPartsBack()
    {
        for (int i = parts.Count - 1; i >= 0; i--) parts[i].Tween?.PutBack();
        called = 0;
    }

    public void Complete()
    {
        int current = play;
        if (Rounds < 0) Rounds = round + 1;
        elapsed = Length;
        if (Seek(elapsed) && current == play) Finish(Completed);
    }

    public void Kill() => Finish(Killed);

    /// <summary>The handles are blind before the first callback runs; the core is free after the last one.</summary>
    void Finish(Action? callback)
    {
        if (Parent != null)
        {
            EndAsPart(callback);
            return;
        }
        play++;
        Life++;
        var (ended, waiting) = (Ended, over);
        Call(callback);
        Call(ended);
        Release();
        waiting?.TrySetResult();

        static void Call(Action? action)
        {
            try { action?.Invoke(); }
            catch (Exception error) { EngineLog.Exception(error, "End of a tween"); }
        }
    }

    void Release()
    {
        foreach (var part in parts)
        {
            if (part.Tween == null) continue;
            part.Tween.Life++;
            part.Tween.over?.TrySetResult();
            part.Tween.Release();
        }
        parts.Clear();
        (Parent, Target, Get, Set, Read, Write, over, Completed, Killed, Ended) = (null, null, null, null, null, null, null, null, null, null);
        (IsRelative, BackAndForth, IsUnscaled, IsManual, IsPaused, hasBegun, isDone) = (false, false, false, false, false, false, false);
        (Duration, Delay, elapsed, LastStart, round, called, Path) = (0, 0, 0, 0, 0, 0, default);
        free.Push(this);
    }
}
