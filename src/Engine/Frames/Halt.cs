using System.Diagnostics;

namespace Lumavale.Engine;

public enum HaltKind
{
    /// <summary>An asset is read, with all that it refers to.</summary>
    Loading,
    /// <summary>A picture is drawn before it has been read.</summary>
    Picture,
    /// <summary>The frame waits for workers. Only with <see cref="MainThread.CollectsWorkers"/>: in a window, frames go on meanwhile.</summary>
    Workers,
}

/// <summary>A time in which the main thread is held up, from creation to disposal. <see cref="Ended"/> helps to find out why a frame was long.</summary>
public readonly struct Halt(HaltKind kind, string name = "") : IDisposable
{
    readonly long start = Stopwatch.GetTimestamp();

    public static event Action<HaltKind, string, TimeSpan>? Ended;

    public void Dispose() => Ended?.Invoke(kind, name, Stopwatch.GetElapsedTime(start));
}
