using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Lumavale.Engine;

/// <summary>Where the program keeps its files on this machine. Everything is written whole or not at all.</summary>
public static class DataFolder
{
    const int LinuxSharingViolation = 11, MacSharingViolation = 35, WindowsSharingViolation = unchecked((int)0x80070020);
    const int UnixReadOnly = 30, UnixDiskFull = 28, WindowsDiskFull = unchecked((int)0x80070070);

    const string Request = "show-window";

    static string? path;

    /// <summary>
    /// The folder is made when it is first asked for. Only the player can read it, because it holds a login. To use another folder, set it before the
    /// engine starts; one that exists keeps its permissions.
    /// </summary>
    public static string Path
    {
        get
        {
            if (path != null) return path;
            string userData = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
            Path = System.IO.Path.Combine(userData, "Lumavale");
            if (!OperatingSystem.IsWindows()) System.IO.File.SetUnixFileMode(path!, OwnersOnly); // an existing folder may be open to all
            return path!;
        }
        set => path = (OperatingSystem.IsWindows() ? Directory.CreateDirectory(value) : Directory.CreateDirectory(value, OwnersOnly)).FullName;
    }

    static UnixFileMode OwnersOnly => UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>The full path of a file below the folder; refuses names that lead out of it.</summary>
    public static string File(string name)
    {
        string full = System.IO.Path.GetFullPath(System.IO.Path.Combine(Path, name));
        if (!full.StartsWith(Path + System.IO.Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new ArgumentException($"\"{name}\" lies outside the data folder");
        return full;
    }

    /// <summary>True when a name from outside is a plain file name, which can't lead out of its folder.</summary>
    public static bool IsPlainName([NotNullWhen(true)] string? name) =>
        name is not (null or "" or "." or "..")
        && name.IndexOfAny(['/', '\\', ':', .. System.IO.Path.GetInvalidFileNameChars()]) < 0
        && !name.Any(char.IsControl);

    /// <summary>Keeps other copies of the program away until the result is disposed or the process ends. Null when another copy has the folder.</summary>
    public static IDisposable? Claim()
    {
        string file = File("running");
        try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None); }
        catch (IOException error) when (error.HResult is LinuxSharingViolation or MacSharingViolation or WindowsSharingViolation) { return null; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"nothing can be written in {Path} ({error.Message})", error);
        }
    }

    /// <summary>Asks the copy of the program that has the folder to show its window; false when it doesn't answer.</summary>
    public static bool AskForWindow()
    {
        string request = File(Request);
        System.IO.File.WriteAllBytes(request, []);
        for (int i = 0; i < 30 && System.IO.File.Exists(request); i++) Thread.Sleep(100);
        if (!System.IO.File.Exists(request)) return true;
        System.IO.File.Delete(request);
        return false;
    }

    /// <summary>True once for each start that has asked for the window.</summary>
    internal static bool TakeWindowRequest()
    {
        string request = File(Request);
        if (!System.IO.File.Exists(request)) return false;
        System.IO.File.Delete(request);
        return true;
    }

    /// <summary>
    /// Returns what <paramref name="understand"/> makes of the file's content; null when there is no file. A file that can't be read or understood is set
    /// aside, so that a new one can be written.
    /// </summary>
    public static T? Read<T>(string file, Func<byte[], T?> understand) where T : class
    {
        if (!System.IO.File.Exists(file)) return null;
        try { return understand(System.IO.File.ReadAllBytes(file)); }
        catch (Exception error) when (error is JsonException or FormatException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            SetAside(file, error.Message);
            return null;
        }
    }

    /// <summary>Writes beside the file first and then moves it into place: whatever happens, the old or the new content is there, whole.</summary>
    /// <param name="waitsForDisk">False to hold up no frame; a power cut may then damage the new file.</param>
    public static void Write(string file, ReadOnlySpan<byte> content, bool waitsForDisk = true)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        string aside = file + ".new";
        try
        {
            using (var stream = new FileStream(aside, FileMode.Create, FileAccess.Write))
            {
                stream.Write(content);
                stream.Flush(waitsForDisk);
            }
            System.IO.File.Move(aside, file, overwrite: true);
        }
        catch
        {
            System.IO.File.Delete(aside); // on a full disk, other files need the room
            throw;
        }
    }

    /// <summary>True when a write has failed because the disk is full.</summary>
    public static bool IsFull(Exception error) => error is IOException { HResult: UnixDiskFull or WindowsDiskFull };

    /// <summary>True when a write has failed because the player may not write there.</summary>
    public static bool IsLocked(Exception error) => error is UnauthorizedAccessException or IOException { HResult: UnixReadOnly };

    /// <summary>Like <see cref="Write"/>, for what can be made or fetched again: a failure is logged, and the program goes on.</summary>
    public static bool TryWrite(string file, ReadOnlySpan<byte> content, bool waitsForDisk = true)
    {
        try
        {
            Write(file, content, waitsForDisk);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{file} can't be written: {error.Message}");
            return false;
        }
    }

    /// <summary>Renames a damaged file, so that somebody can still look into it, and logs that.</summary>
    public static void SetAside(string file, string why)
    {
        string aside = $"{file}.damaged";
        System.IO.File.Move(file, aside, overwrite: true);
        EngineLog.Warning($"{file} is damaged ({why}). It was set aside as {aside}");
    }
}
