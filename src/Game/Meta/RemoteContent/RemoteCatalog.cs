using Lumavale.Outside.Content;

namespace Lumavale.Meta;

/// <summary>
/// Downloads content that may not be on the device yet. A label is the key of an asset or of a folder. The server is not asked for what is on the
/// device already.
/// </summary>
[NotPatchable]
public static class RemoteCatalog
{
    static Task<ContentServer>? opening;

    public static bool IsHere(string label) => Assets.HasAny(label);

    /// <summary>The bytes that are still to be downloaded for these labels.</summary>
    public static async Task<long> GetDownloadSize(IEnumerable<string> labels) =>
        Missing(labels) is { Length: > 0 } missing ? missing.Sum((await Open()).BytesToFetch) : 0;

    /// <summary>The bytes that were downloaded for these labels since the game started.</summary>
    public static long BytesFetched(IEnumerable<string> labels) =>
        opening is { IsCompletedSuccessfully: true } ? labels.Distinct().Sum(opening.Result.BytesFetched) : 0;

    public static async Task Download(params IEnumerable<string> labels)
    {
        if (Missing(labels) is not { Length: > 0 } missing) return;
        var server = await Open();
        await Task.WhenAll(missing.Select(label => server.Fetch(label)));
    }

    /// <summary>The labels that the server offers in a folder.</summary>
    public static async Task<string[]> Find(string folder) => [.. (await Open()).Labels.Where(label => label.Split('/')[0] == folder)];

    static string[] Missing(IEnumerable<string> labels) => [.. labels.Distinct().Where(label => !IsHere(label))];

    /// <summary>
    /// The server with its list of packs. The list is asked for again until the server itself has given one: before that it may be an old, stored
    /// one.
    /// </summary>
    static Task<ContentServer> Open()
    {
        if (opening is { IsCompleted: false } or { IsCompletedSuccessfully: true, Result.IsCurrent: true }) return opening;
        string address = Assets.Load<ContentServerSettings>("framework/content-server").Address;
        opening = ContentServer.Open(
            address == "" ? new LocalContentServer() : new WebContentSource(new Uri(string.Format(address, RuntimeCatalogVariables.Version))));
        return opening;
    }

    [BeforeFirstScene]
    static void Init() => opening = null;
}
