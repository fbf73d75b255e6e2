namespace Lumavale.Engine;

/// <summary>Keeps the log of this run in the data folder, beside that of the run before. When it can't be written, the game goes on without it.</summary>
[NotPatchable]
public sealed class LogFile : IDisposable
{
    const int MostCharacters = 16 << 20;

    readonly string file = DataFolder.File("log.txt");
    StreamWriter? writer;
    int writtenCharacters;

    public LogFile() => EngineLog.Written += Write;

    public void Dispose()
    {
        EngineLog.Written -= Write;
        if (writtenCharacters < MostCharacters) writer?.Dispose(); // after a failed write, closing the file could fail, too
    }

    void Write(LogLine line)
    {
        if (writtenCharacters >= MostCharacters) return;
        try
        {
            if (writer == null && File.Exists(file)) File.Move(file, DataFolder.File("log-before.txt"), overwrite: true);
            writer ??= new StreamWriter(file) { AutoFlush = true };
            writer.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {line.Kind,-7} {line.Text}");
            writtenCharacters += line.Text.Length + 1;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { writtenCharacters = MostCharacters; }
    }
}
