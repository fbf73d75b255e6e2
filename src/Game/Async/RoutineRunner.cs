using System.Collections;

namespace Lumavale.Async;

/// <summary>
/// Runs routines that belong to no object of the scene; they live until they end or the game does. A routine that is started under a
/// key is the only one with that key.
/// </summary>
public static class RoutineRunner
{
    static readonly Dictionary<object, Routine> registeredRoutines = [];
    static RunningMan? runner;

    static RunningMan Instance
    {
        get
        {
            if (runner.Exists()) return runner;
            registeredRoutines.Clear();
            var host = new SceneObject("RoutineRunner");
            Scenes.Keep(host);
            runner = host.Add<RunningMan>();
            return runner;
        }
    }

    public static bool HasRegisteredRoutine(object key) => registeredRoutines.ContainsKey(key);

    public static Routine StartRoutine(IEnumerator routine) => Instance.StartRoutine(routine);

    /// <summary>Starts the routine; the task ends with it, and fails when a step of it does.</summary>
    public static Task RunToEnd(IEnumerator routine)
    {
        var end = new TaskCompletionSource();
        StartRoutine(Steps());
        return end.Task;

        IEnumerator Steps()
        {
            while (true)
            {
                try
                {
                    if (!routine.MoveNext()) break;
                }
                catch (Exception error)
                {
                    end.SetException(error);
                    yield break;
                }
                yield return routine.Current;
            }
            end.SetResult();
        }
    }

    /// <summary>
    /// Starts a routine under a key. A routine that already has the key is stopped or, with <paramref name="throwOnDuplicate"/>, makes this call throw. If the
    /// new routine ends in its first step, it keeps the key until <see cref="StopRegisteredRoutine"/>.
    /// </summary>
    public static Routine StartRegisteredRoutine(object key, IEnumerator routine, bool throwOnDuplicate = false)
    {
        if (HasRegisteredRoutine(key) && throwOnDuplicate)
            throw new OperationCanceledException($"Routine Runner attempted to start another routine for the registering object '{key}'");
        StopRegisteredRoutine(key);
        var started = StartRoutine(Steps());
        registeredRoutines[key] = started;
        return started;

        IEnumerator Steps()
        {
            yield return routine;
            registeredRoutines.Remove(key);
        }
    }

    /// <summary>False when no routine has the key.</summary>
    public static bool StopRegisteredRoutine(object key)
    {
        if (!registeredRoutines.Remove(key, out var routine)) return false;
        routine.Stop();
        return true;
    }

    sealed class RunningMan : Component;
}
