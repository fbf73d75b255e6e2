/*
 * Sends named events to the backend and turns errors in the game's log into such events. InitFinal
 * attaches OnLogLine to the log; it filters each line and takes its trace on the thread that
 * logged, then posts SendPlayFabErrorTelemtryEvent to the main thread. That method drops repeats,
 * cuts the texts to the limits in the server's settings and passes them to WriteTelemetryEvent.
 * ReFetchAllUserData empties the shared set of hashes, after which a known error is sent again.
 */
using System.Diagnostics;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

// What the game tells the backend about itself, errors included where the server's settings ask for them.
public sealed partial class ServerService
{
    /// <summary>Hashes of the errors that were sent since the player's data was last fetched.</summary>
    readonly HashSet<int> existingErrors = [];

    public bool PlayFabTelemetryEventLoggingDisabled { get; set; }

    static PlayFabLoggingSettings Logging => QVServerSettings.Settings.PlayFabLoggingSettings;

    public void DisablePlayFabTelemetryEventLogging() => PlayFabTelemetryEventLoggingDisabled = true;

    public void WriteTelemetryEvent(Dictionary<string, object?> data, string eventName, string eventNamespace = "orvane")
    {
        if (PlayFabTelemetryEventLoggingDisabled) return;
        // This writes into the caller's own dictionary and replaces any GameVersion already there.
        data["GameVersion"] = CurrentBundleVersion.Version;
        var client = PlayFabServerAdapter.ClientAPI;
        var contents = new EventContents("custom." + eventNamespace, eventName, JsonHelper.ToNode(data));
        // The caller doesn't wait for the answer; an error in the result is only logged, by Watch.
        Watch(Logging.UseTelemetry ? client.WriteTelemetryEvents(contents) : client.WriteEvents(contents)).Forget();

        static async Task Watch(Task<PlayFabResult<EmptyResult>> call)
        {
            if ((await call).Error is { } error) EngineLog.Error($"Telemetry: {error}");
        }
    }

    /// <summary>Shortens a trace: "A.B.Type:Method (arguments)" becomes "B.Type:Method". Methods with "Log" in their names are left out.</summary>
    public static string[] CompressStackTrace(string stackTrace, int maxLen = 500, int maxLines = 6)
    {
        // Only the text from the last colon on is tested: "EngineLog:Write" stays, "Session:LogIn"
        // goes, and so does a frame with "Log" in its arguments.
        var frames = stackTrace.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries)
            .Where(line => !line.Contains(':') || !line[line.LastIndexOf(':')..].Contains("Log"));
        return [.. frames.Take(maxLines).Select(Shorten).CutTo(maxLen, _ => "... Truncated")];

        static string Shorten(string frame)
        {
            string line = frame.RemoveInsideTag('(', ')').Trim();
            int before = line.FindLastIndexNotInsideTag('.', "{(<", "})>", occurrence: 2);
            return line[(before + 1)..].ModifyTags('<', '>', inner =>
                $"<{string.Join(',', inner.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(type => type[(type.LastIndexOf('.') + 1)..].Trim()))}>");
        }
    }

    /// <summary>The stack trace of a log line. It works only in a listener of the log, while the line is being written.</summary>
    public static string TraceOf(LogLine line)
    {
        // Without an exception, the two skipped frames are this method and the listener calling
        // it, so call it directly from the listener.
        var frames = (line.Error == null ? new StackTrace(2) : new StackTrace(line.Error)).GetFrames();
        var methods = frames.Select(frame => frame.GetMethod()).Where(method => method?.DeclaringType != typeof(EngineLog));
        return string.Join('\n', methods.Select(method => $"{method?.DeclaringType}:{method?.Name}"));
    }

    /// <summary>Called on the thread that has logged.</summary>
    static void OnLogLine(LogLine line)
    {
        if (line.Kind != LogKind.Error || instance is not { server: not null } service) return;
        if (!QVServerSettings.SettingsLoaded || !Logging.LogErrors) return;
        string trace = TraceOf(line);
        // An error logged while one is being reported has the sender in its trace; reporting it
        // too could go round in circles.
        if (trace.Contains(nameof(SendPlayFabErrorTelemtryEvent))) return;
        MainThread.Post(() => service.SendPlayFabErrorTelemtryEvent(line.Text, trace, line.Error == null ? "Error" : "Exception"));
    }

    void SendPlayFabErrorTelemtryEvent(string message, string stackTrace, string logType)
    {
        try
        {
            // The hash covers the whole message and trace, before any shortening, so the same
            // message from another place is still sent.
            if (!existingErrors.Add(HashCode.Combine(message, stackTrace))) return;
            // With a limit of 10, a message of 25 characters becomes its first 10 and "...
            // Truncated (Length: 25)", so the text sent exceeds the limit.
            int longest = Logging.ErrorMessageMaxLenth;
            WriteTelemetryEvent(new()
            {
                ["LogMessage"] = message.Length > longest ? $"{message[..longest]}... Truncated (Length: {message.Length})" : message,
                ["StackTrace"] = CompressStackTrace(stackTrace, Logging.ErrorStacktraceMaxLength, Logging.ErrorStacktraceMaxLines),
                ["LogType"] = logType,
                ["Version"] = CurrentBundleVersion.Version,
            }, $"{logType}_Encountered");
        }
        catch (Exception error) { EngineLog.Exception(error, "Reporting an error"); }
    }
}
