using System.Collections.Concurrent;
using Lumavale.Engine;

namespace Lumavale.Playtests;

/// <summary>Checks that no error is logged.</summary>
public sealed class LogWatchdog : IWatchdog, IDisposable
{
    readonly ConcurrentQueue<LogLine> errors = [];
    readonly Predicate<LogLine>? isProvoked;

    /// <param name="isProvoked">True for an error that the robot has provoked.</param>
    public LogWatchdog(Predicate<LogLine>? isProvoked = null)
    {
        this.isProvoked = isProvoked;
        EngineLog.Written += Hear;
    }

    public void Look(Playtest test)
    {
        while (errors.TryDequeue(out var line)) test.Report($"An error in the log: {line.Text.Split('\n')[0]}");
    }

    public void Dispose() => EngineLog.Written -= Hear;

    void Hear(LogLine line)
    {
        if (line.Kind == LogKind.Error && isProvoked?.Invoke(line) != true) errors.Enqueue(line);
    }
}
