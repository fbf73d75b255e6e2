namespace Lumavale.Utilities;

/// <summary>Keeps errors that the game has survived in a file of their own, which outlasts the log of a run. Nothing leaves the machine.</summary>
[NotPatchable]
public static class CrashReporter
{
    /// <summary>In bytes; a longer file is begun anew.</summary>
    const int LongestFile = 1 << 20;

    public static void Record(Exception error)
    {
        try
        {
            var file = new FileInfo(DataFolder.File("crash-reports.txt"));
            using var writer = new StreamWriter(file.FullName, append: file is { Exists: true, Length: < LongestFile });
            writer.WriteLine($"{DateTime.UtcNow:O} {error}\n");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"An error could not be recorded: {failure.Message}");
        }
    }
}
