namespace Lumavale.Engine;

public enum LogKind { Info, Warning, Error }

/// <summary>One line of the log; <see cref="Error"/> is set when an exception was logged.</summary>
public readonly record struct LogLine(LogKind Kind, string Text, Exception? Error);

/// <summary>The one log of the program. It may be written from any thread; listeners run on the thread that writes.</summary>
public static class EngineLog
{
    static readonly Lock gate = new();

    /// <summary>Heard for every line, in the order the lines were written.</summary>
    public static event Action<LogLine>? Written;

    /// <summary>Lines below this kind are not printed; listeners hear them all the same.</summary>
    public static LogKind Printed { get; set; } = LogKind.Warning;

    public static void Info(string text) => Write(new LogLine(LogKind.Info, text, null));

    /// <summary>A line that somebody has asked to see: it is always printed.</summary>
    public static void Tell(string text) => Write(new LogLine(LogKind.Info, text, null), isWanted: true);

    public static void Warning(string text) => Write(new LogLine(LogKind.Warning, text, null));

    public static void Error(string text) => Write(new LogLine(LogKind.Error, text, null));

    /// <summary>Logs a caught exception as an error, with what was being done when it came. Of an author's slip the place in the file is enough.</summary>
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

    /// <summary>What is printed may go to a file, and its disk can be full. That must not end what was going to be told.</summary>
    static void Print(TextWriter place, string text)
    {
        try { place.WriteLine(text); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }
}
