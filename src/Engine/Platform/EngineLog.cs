namespace Lumavale.Engine;

public enum LogKind { Info, Warning, Error }

/// <summary>One line of the log; <see cref="Error"/> is set when an exception was logged.</summary>
public readonly record struct LogLine(LogKind Kind, string Text, Exception? Error);

/// <summary>The one log of the program. It may be written from any thread; listeners run on the thread that writes.</summary>
public static class EngineLog
{
    static readonly Lock gate = new();

    /// <summary>Raised for every line, in the order in which they are written.</summary>
    public static event Action<LogLine>? Written;

    /// <summary>Lines below this kind are not printed; listeners hear them all the same.</summary>
    public static LogKind Printed { get; set; } = LogKind.Warning;

    public static void Info(string text) => Write(new LogLine(LogKind.Info, text, null));

    /// <summary>A line that somebody has asked to see: it is always printed.</summary>
    public static void Tell(string text) => Write(new LogLine(LogKind.Info, text, null), isWanted: true);

    public static void Warning(string text) => Write(new LogLine(LogKind.Warning, text, null));

    public static void Error(string text) => Write(new LogLine(LogKind.Error, text, null));

    /// <summary>
    /// Logs a caught exception as an error, with what was being done when it came. A <see cref="ContentException"/> is logged without its stack, as it names
    /// the place in the file.
    /// </summary>
    public static void Exception(Exception error, string? during = null)
    {
        string text = error is ContentException ? error.Message : error.ToString();
        Write(new LogLine(LogKind.Error, during == null ? text : $"{during}: {text}", error));
    }

    static void Write(LogLine line, bool isWanted = false)
    {
        lock (gate)
        {
            if (isWanted || line.Kind >= Printed) Print(line.Kind == LogKind.Info ? Console.Out : Console.Error, line.Text);
            try { Written?.Invoke(line); }
            catch (Exception error) { Print(Console.Error, $"A listener of the log failed: {error}"); }
        }
    }

    /// <summary>The output may be a file on a full disk. That must not stop whoever writes to the log.</summary>
    static void Print(TextWriter place, string text)
    {
        try { place.WriteLine(text); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }
}
