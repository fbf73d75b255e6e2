using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// The data behind a <see cref="Tween"/>: one value that moves, or a sequence with its parts. <see cref="Seek"/> shows it at any time since its start. When
/// over, it goes back to the pool and its <see cref="Life"/> changes, which makes old handles invalid.
/// </summary>
sealed class TweenCore
{
    static readonly Stack<TweenCore> free = new();

    readonly List<(float Start, TweenCore? Tween, Action? Call)> parts = [];
    TaskCompletionSource? endSignal;
    Vector4 start;
    float elapsed;
    bool isSequence, hasStart, isDone;
    /// <summary>Index of the first part whose call is still to be made.</summary>
    int nextCall;
    /// <summary>Changes with each restart and end. Code that runs callbacks sees by it that one of them has restarted or ended the tween.</summary>
    int play;

    public int Life { get; private set; }

    /// <summary>The frame in which the tween was made or restarted; its time runs from the next one on.</summary>
    public int FirstFrame { get; private set; }

    /// <summary>The sequence that holds this tween; null when there is none.</summary>
    public TweenCore? Parent { get; private set; }

    // Set by Tweens and Tween
    public object? Target;
    public Delegate? Get, Set;
    public Func<TweenCore, Vector4>? Read;
    public Action<TweenCore, Vector4>? Write;
    public Vector4 End; // for a shake or a punch, its strength
    public TweenPath Path;
    public bool IsRelative;
    public Easing Easing;
    public float Duration, Delay;
    public bool IsUnscaled, IsManual;
    public Action? Completed, Ended;

    /// <summary>Time in the sequence, in seconds, at which the part added last begins.</summary>
    public float LastStart { get; private set; }

    public Task Over => (endSignal ??= new TaskCompletionSource()).Task;

    float Length => Delay + Duration;

    public static Vector4 Pack(Color color) => new(color.R, color.G, color.B, color.A);

    public static Color Unpack(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    public static TweenCore Take(bool isSequence)
    {
        var core = free.TryPop(out var used) ? used : new TweenCore();
        core.isSequence = isSequence;
        core.Easing = Tweens.DefaultEase;
        core.FirstFrame = Time.Frame;
        return core;
    }

    // ---- Parts of a sequence ----

    public void Insert(float time, TweenCore tween)
    {
        if (!isSequence) throw new InvalidOperationException("Only a sequence can hold other tweens");
        tween.Parent = this;
        Insert(time, tween, null, tween.Length);
    }

    public void Insert(float time, Action call)
    {
        if (!isSequence) throw new InvalidOperationException("Only a sequence can hold a call");
        Insert(time, tween: null, call, length: 0);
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

    /// <summary>Sets all values as they are at this time since the start. False when a callback has restarted or ended the tween.</summary>
    bool Seek(float time)
    {
        time = Math.Min(time - Delay, Duration);
        if (time < 0) return true;
        if (isSequence) return PutParts(time);
        if (!hasStart) start = Read!(this);
        hasStart = true;
        float share = Duration <= 0 ? 1 : time / Duration;
        var way = IsRelative ? End : End - start;
        Write!(this, start + (Path.Kind == TweenPathKind.Straight ? way * Easing.Evaluate(share) : Path.Offset(End, share, Duration)));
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
                if (i < nextCall) continue;
                nextCall = i + 1;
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

    /// <summary>Ends a part of a sequence. It doesn't go back to the pool, as the sequence may play it again.</summary>
    void EndAsPart(Action? callback)
    {
        isDone = true;
        var ended = Ended;
        var waiting = endSignal;
        try { callback?.Invoke(); }
        finally
        {
            ended?.Invoke();
            waiting?.TrySetResult();
        }
    }

    // ---- Play ----

    public void Restart()
    {
        play++;
        PutBack();
        elapsed = 0;
        FirstFrame = Time.Frame;
    }

    /// <summary>
    /// Puts all values back to their start. The last part goes first, so that a value that several parts have moved ends where the first one found it.
    /// </summary>
    void PutBack()
    {
        for (int i = parts.Count - 1; i >= 0; i--) parts[i].Tween?.PutBack();
        if (hasStart) Write!(this, start);
        nextCall = 0;
        isDone = false;
    }

    public void Complete()
    {
        int current = play;
        elapsed = Length;
        if (Seek(elapsed) && current == play) Finish(Completed);
    }

    public void Kill() => Finish(null);

    /// <summary>Ends the tween. Its handles are invalid before the first callback runs; the core goes back to the pool after the last one.</summary>
    void Finish(Action? callback)
    {
        if (Parent != null)
        {
            EndAsPart(callback);
            return;
        }
        play++;
        Life++;
        var ended = Ended;
        var waiting = endSignal;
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
            part.Tween.endSignal?.TrySetResult();
            part.Tween.Release();
        }
        parts.Clear();
        Parent = null;
        Target = null;
        Get = null;
        Set = null;
        Read = null;
        Write = null;
        endSignal = null;
        Completed = null;
        Ended = null;
        IsRelative = false;
        IsUnscaled = false;
        IsManual = false;
        hasStart = false;
        isDone = false;
        Duration = 0;
        Delay = 0;
        elapsed = 0;
        LastStart = 0;
        nextCall = 0;
        Path = default;
        free.Push(this);
    }
}
