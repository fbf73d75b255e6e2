using System.Collections;

namespace Lumavale.Engine;

/// <summary>
/// Work written as an iterator that is stepped once a frame. Its first step runs inside <see cref="Component.StartRoutine"/>. It may yield: null (until the
/// next frame), a <see cref="RoutineWait"/>, another iterator (run to its end first), a <see cref="Routine"/> or <see cref="IKeepsWaiting"/> (until that has
/// ended). It ends early with <see cref="Stop"/>, and when the object it was started on is switched off or destroyed.
/// </summary>
public sealed class Routine : IKeepsWaiting
{
    readonly Stack<IEnumerator> nested = new();
    readonly CancellationTokenSource stopping = new();
    bool isStepping;

    internal Routine(IEnumerator steps) => nested.Push(steps);

    public bool IsRunning => !stopping.IsCancellationRequested;

    bool IKeepsWaiting.KeepsWaiting => IsRunning;

    /// <summary>Stops the routine and its present wait.</summary>
    public void Stop()
    {
        stopping.Cancel();
        if (!isStepping) Leave(); // an iterator can't be disposed while it runs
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
        catch (OperationCanceledException) when (!IsRunning) { }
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

    /// <summary>Runs the <c>finally</c> blocks of the iterators.</summary>
    void Leave()
    {
        while (nested.TryPop(out var steps))
        {
            try { (steps as IDisposable)?.Dispose(); }
            catch (Exception error) { EngineLog.Exception(error, "End of a routine"); }
        }
    }

    ValueTask Until(object? wanted) => wanted switch
    {
        null => Wait.NextFrame(stopping.Token),
        RoutineWait wait => wait.Begin(stopping.Token),
        IKeepsWaiting other => Wait.Until(() => !other.KeepsWaiting, stopping.Token),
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
    readonly Func<CancellationToken, ValueTask> begin;

    RoutineWait(Func<CancellationToken, ValueTask> begin) => this.begin = begin;

    public static RoutineWait EndOfFrame { get; } = new(static token => Wait.At(FramePoint.EndOfFrame, token));

    public static RoutineWait Seconds(float seconds) => new(token => Wait.Seconds(seconds, token));

    public static RoutineWait RealSeconds(float seconds) => new(token => Wait.RealSeconds(seconds, token));

    public static RoutineWait Until(Func<bool> condition) => new(token => Wait.Until(condition, token));

    internal ValueTask Begin(CancellationToken token) => begin(token);
}
