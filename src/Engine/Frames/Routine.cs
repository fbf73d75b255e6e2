using System.Collections;

namespace Lumavale.Engine;

/// <summary>
/// Work written as an iterator that is stepped once a frame. Its first step runs inside <see cref="Component.StartRoutine"/>.
/// It may yield: nothing (until the next frame), a <see cref="RoutineWait"/>, another iterator (run to its end first),
/// a <see cref="Routine"/> or <see cref="IKeepsWaiting"/> (until that has ended). It ends early with <see cref="Stop"/>, and when
/// the object it was started on is switched off or destroyed.
/// </summary>
public sealed class Routine : IKeepsWaiting
{
    readonly Stack<IEnumerator> nested = new();
    readonly Component host;

    internal Routine(Component host, IEnumerator steps)
    {
        this.host = host;
        nested.Push(steps);
    }

    public bool IsRunning { get; private set; } = true;

    bool IKeepsWaiting.KeepsWaiting => IsRunning;

    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        while (nested.TryPop(out var steps)) (steps as IDisposable)?.Dispose();
    }

    internal async Task Run()
    {
        try
        {
            while (IsRunning && host.Exists() && host.Object.IsActive && Advance(out object? wanted))
            {
                if (wanted is IEnumerator inner) nested.Push(inner);
                else await Until(wanted);
            }
        }
        catch (Exception error) { EngineLog.Exception(error, $"Routine of {host}"); }
        Stop();
    }

    /// <summary>False when the outermost iterator has ended.</summary>
    bool Advance(out object? wanted)
    {
        wanted = null;
        while (nested.TryPeek(out var steps))
        {
            if (steps.MoveNext())
            {
                wanted = steps.Current;
                return IsRunning;
            }
            if (!IsRunning) return false;
            (nested.Pop() as IDisposable)?.Dispose();
        }
        return false;
    }

    static ValueTask Until(object? wanted) => wanted switch
    {
        null => Wait.NextFrame(),
        RoutineWait wait => wait.Begin(),
        IKeepsWaiting other => Wait.Until(() => !other.KeepsWaiting),
        _ => throw new InvalidOperationException($"A routine can't wait for a {wanted.GetType().Name}"),
    };
}

/// <summary>Anything a routine can wait for; asked once a frame.</summary>
public interface IKeepsWaiting
{
    bool KeepsWaiting { get; }
}

/// <summary>The waits of <see cref="Wait"/> in the form that a routine yields.</summary>
public sealed class RoutineWait
{
    readonly Func<ValueTask> begin;

    RoutineWait(Func<ValueTask> begin) => this.begin = begin;

    public static RoutineWait EndOfFrame { get; } = new(() => Wait.At(FramePoint.EndOfFrame));

    public static RoutineWait Seconds(float seconds) => new(() => Wait.Seconds(seconds));

    public static RoutineWait RealSeconds(float seconds) => new(() => Wait.RealSeconds(seconds));

    public static RoutineWait Until(Func<bool> condition) => new(() => Wait.Until(condition));

    internal ValueTask Begin() => begin();
}
