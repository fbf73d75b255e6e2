using System.Collections;

namespace Lumavale.Async;

/// <summary>Calls back later, unless the component's object is switched off before that. The result can be stopped.</summary>
public static class RoutineExtensions
{
    /// <returns>Null when the callback ran at once, because there was no time to wait.</returns>
    public static Routine? WaitToExecute(this Component behaviour, float duration, Action? callback, bool useRealtime = false)
    {
        if (duration > 0)
            return behaviour.StartRoutine(CallbackAfter(useRealtime ? RoutineWait.RealSeconds(duration) : RoutineWait.Seconds(duration), callback));
        callback?.Invoke();
        return null;
    }

    public static Routine ExecuteAtEndOfFrame(this Component behaviour, Action? callback) =>
        behaviour.StartRoutine(CallbackAfter(RoutineWait.EndOfFrame, callback));

    /// <summary>Lets this many frames pass, and runs the callback in the next one.</summary>
    public static Routine ExecuteAfterFrames(this Component behaviour, int frames, Action? callback)
    {
        int passed = 0;
        return behaviour.StartRoutine(CallbackAfter(RoutineWait.Until(() => passed++ >= frames), callback));
    }

    /// <summary>Calls back when the condition holds, or else when the time is over.</summary>
    public static Routine ExecuteOnConditionOrAfterTime(
        this Component behaviour, Func<bool> condition, float maxDuration, Action? callback, bool useRealtime = false)
    {
        return behaviour.StartRoutine(Steps());

        IEnumerator Steps()
        {
            float timer = 0;
            while (timer < maxDuration && !condition())
            {
                yield return null;
                timer += useRealtime ? Time.UnscaledDelta : Time.Delta;
            }
            callback?.Invoke();
        }
    }

    static IEnumerator CallbackAfter(RoutineWait wait, Action? callback)
    {
        yield return wait;
        callback?.Invoke();
    }
}
