using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Engine;

/// <summary>Where the program keeps its files on this machine. Everything is written whole or not at all.</summary>
public static class DataFolder
{
    static string? path;

    /// <summary>Made when it is first asked for. Set it before the engine starts to use another folder.</summary>
    public static string Path
    {
        get => path ??= Directory.CreateDirectory(System.IO.Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Lumavale")).FullName;
        set => path = Directory.CreateDirectory(value).FullName;
    }

    /// <summary>The full path of a file below the folder; refuses names that lead out of it.</summary>
    public static string File(string name)
    {
        string full = System.IO.Path.GetFullPath(System.IO.Path.Combine(Path, name));
        if (!full.StartsWith(Path + System.IO.Path.DirectorySeparatorChar, StringComparison.Ordinal)) throw new ArgumentException($"\"{name}\" lies outside the data folder");
        return full;
    }

    /// <summary>Whether a name from elsewhere can be that of a file in any folder, and never leads out of it.</summary>
    public static bool IsPlainName([NotNullWhen(true)] string? name) =>
        name is not (null or "" or "." or "..") && name.IndexOfAny(['/', '\\', ':', .. System.IO.Path.GetInvalidFileNameChars()]) < 0 && !name.Any(char.IsControl);

    /// <summary>Keeps other copies of the program away until the result is disposed or the process ends. None when another has the folder.</summary>
    public static IDisposable? Claim()
    {
        string file = File("running");
        try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None); }
        catch (IOException) when (System.IO.File.Exists(file)) { return null; }
    }

    /// <summary>Writes beside the file first and then moves it into place: whatever happens, the old or the new content is there, whole.</summary>
    public static void Write(string file, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(file)!);
        string aside = file + ".new";
        using (var stream = new FileStream(aside, FileMode.Create, FileAccess.Write))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        System.IO.File.Move(aside, file, overwrite: true);
    }

    /// <summary>Puts a damaged file out of the way, for whoever wants to look into it, and tells the log.</summary>
    public static void SetAside(string file, string why)
    {
        string aside = $"{file}.damaged";
        System.IO.File.Move(file, aside, overwrite: true);
        EngineLog.Warning($"{file} is damaged ({why}). It was set aside as {aside}");
    }
}
