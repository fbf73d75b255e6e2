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
    bool isStepping;

    internal Routine(IEnumerator steps) => nested.Push(steps);

    public bool IsRunning { get; private set; } = true;

    bool IKeepsWaiting.KeepsWaiting => IsRunning;

    public void Stop()
    {
        IsRunning = false;
        if (!isStepping) Leave(); // an iterator can't be left while it runs
    }

    internal async Task Run(Component host)
    {
        try
        {
            while (Advance(out object? wanted))
            {
                if (wanted is IEnumerator inner) nested.Push(inner);
                else await Until(wanted);
            }
        }
        catch (Exception error) { EngineLog.Exception(error, $"Routine of {host}"); }
        Stop();
        host.Routines?.Remove(this);
    }

    /// <summary>False when the outermost iterator has ended, or the routine was stopped.</summary>
    bool Advance(out object? wanted)
    {
        wanted = null;
        while (IsRunning && nested.TryPeek(out var steps))
        {
            isStepping = true;
            try
            {
                if (steps.MoveNext())
                {
                    wanted = steps.Current;
                    return IsRunning;
                }
            }
            finally { isStepping = false; }
            (nested.Pop() as IDisposable)?.Dispose();
        }
        return false;
    }

    /// <summary>Runs what stands in the iterators' <c>finally</c>.</summary>
    void Leave()
    {
        while (nested.TryPop(out var steps))
        {
            try { (steps as IDisposable)?.Dispose(); }
            catch (Exception error) { EngineLog.Exception(error, "End of a routine"); }
        }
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
