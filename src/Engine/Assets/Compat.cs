/*
 * Keeps these calls available to their callers by forwarding to the loading, locating and logging
 * in Assets, or by giving a fixed answer. The searches for a meant name or a mistake give null
 * whatever they are passed, so callers must manage without a suggestion.
 */
using System.Xml.Linq;

namespace Lumavale.Engine;

// Goes as soon as nobody calls it any more.
public static partial class Assets
{
    public static IReadOnlyList<ContentException> Slips => [];
    /// <summary>
    /// Finds the place first, then logs it through the overload below; the exception only carries
    /// the message and isn't thrown here.
    /// </summary>
    public static void Report(Asset asset, string problem) => Report(Locate(asset, problem));
    public static void Report(ContentException slip) => EngineLog.Error(slip.Message);
    public static T? LoadOrNone<T>(string key) where T : EngineObject => (T?)TryLoad(key, typeof(T));
    public static T LoadOrDefault<T>(string key, Func<T>? make = null) where T : Asset, new() => Load<T>(key);
    public static ContentException Locate(string key, string problem) => files.Locate(key, problem);
    public static ContentException? WhyCut(SceneObject template) => null;
    public static string? FindMeant(string key, Type type) => null;
}

public static class Compat
{
    public static string? FindMistake(string text, Type names) => null;
}

public static class Spelling
{
    public static string? FindMeant(string wrong, IEnumerable<string> names) => null;
    public static string Suggest(string? meant) => "";
    /// <summary>
    /// Matches exactly, case included: the first index, or -1 when the name is absent, and tell
    /// isn't called even then.
    /// </summary>
    public static int Find(string name, IReadOnlyList<string> names, string problem, Action<string> tell) => names.ToList().IndexOf(name);
}

/// <summary>
/// Being a FormatException, it is also caught wherever unreadable text is handled.
/// </summary>
public sealed class UnknownNameException(string message, string wrong, IEnumerable<string> names) : FormatException(message)
{
    public string Wrong => wrong;
    public string? Meant { get; set; }
    public IEnumerable<string> Names => names;
}
