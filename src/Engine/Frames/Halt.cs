using System.Diagnostics;

namespace Lumavale.Engine;

public enum HaltKind
{
    /// <summary>An asset is read, with all that it refers to.</summary>
    Loading,
    /// <summary>A picture is drawn before it has been read.</summary>
    Picture,
    /// <summary>Only where <see cref="MainThread.CollectsWorkers"/>: in a window the frames would go on meanwhile.</summary>
    Workers,
}

/// <summary>A stretch in which the main thread is held up, from its making to its disposal; for whoever wants to know why a frame was long.</summary>
public readonly struct Halt(HaltKind kind, string name = "") : IDisposable
{
    readonly long start = Stopwatch.GetTimestamp();

    public static event Action<HaltKind, string, TimeSpan>? Ended;

    public void Dispose() => Ended?.Invoke(kind, name, Stopwatch.GetElapsedTime(start));
}
