using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;

namespace Lumavale.Engine;

/// <summary>
/// Content that is fetched when it is first needed. The server lists its packs in "packs.json"; a pack is a zip file of a content folder,
/// asked for by its label. What has been fetched stays in the data folder and is mounted at the next start without asking.
/// </summary>
public sealed class ContentServer
{
    readonly Uri address;
    readonly Dictionary<string, Pack> packs;
    readonly Dictionary<string, Task> underWay = [];
    readonly ConcurrentDictionary<string, long> fetched = [];

    ContentServer(Uri address, Pack[] packs)
    {
        // The hash names a folder on this machine.
        if (packs.Any(p => p.Sha256.Length != 64 || !p.Sha256.All(char.IsAsciiHexDigit))) throw new InvalidDataException("The list of packs holds a hash that is none");
        this.address = address;
        this.packs = packs.ToDictionary(p => p.Label);
    }

    /// <summary>Reads the list and mounts every pack that is here already.</summary>
    public static async Task<ContentServer> Open(Uri address, CancellationToken token = default)
    {
        var json = await Web.Get(new Uri(address, "packs.json"), token: token);
        var server = new ContentServer(address, JsonSerializer.Deserialize<Pack[]>(json, JsonSerializerOptions.Web) ?? []);
        foreach (var pack in server.packs.Values)
            if (server.IsHere(pack)) Assets.Mount(FolderOf(pack));
        return server;
    }

    public IEnumerable<string> Labels => packs.Keys;

    /// <summary>How much must be fetched before the content with this label can be used; 0 when it is here, or unknown to the server.</summary>
    public long BytesToFetch(string label) => packs.TryGetValue(label, out var pack) && !IsHere(pack) ? pack.Size : 0;

    /// <summary>How much of that has come by now.</summary>
    public long BytesFetched(string label) => fetched.GetValueOrDefault(label);

    /// <summary>Fetches and mounts a pack; returns at once when it is here. Calls for the same pack share one download, which goes on when one of them is cancelled.</summary>
    public Task Fetch(string label, CancellationToken token = default)
    {
        if (!packs.TryGetValue(label, out var pack)) throw new ContentException(label, "The server has no such pack");
        if (IsHere(pack)) return Task.CompletedTask;
        if (!underWay.TryGetValue(label, out var running) || running.IsCompleted) underWay[label] = running = Fetch(pack);
        return running.WaitAsync(token);
    }

    async Task Fetch(Pack pack)
    {
        var zip = await Web.Get(new Uri(address, pack.File), timeoutSeconds: 600, onProgress: count => fetched[pack.Label] = count);
        string folder = FolderOf(pack);
        await Worker.Run(() => Unpack(zip, pack, folder));
        Assets.Mount(folder);
    }

    static void Unpack(byte[] zip, Pack pack, string folder)
    {
        if (!Convert.ToHexString(SHA256.HashData(zip)).Equals(pack.Sha256, StringComparison.OrdinalIgnoreCase))
            throw new InvalidDataException($"The pack \"{pack.Label}\" did not arrive as it was sent");
        string aside = folder + ".new";
        if (Directory.Exists(aside)) Directory.Delete(aside, recursive: true);
        ZipFile.ExtractToDirectory(new MemoryStream(zip), aside); // refuses entries that lead out of the folder
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        Directory.Move(aside, folder);
    }

    bool IsHere(Pack pack) => Directory.Exists(FolderOf(pack));

    /// <summary>Named after the pack's content, so that a new version is another folder.</summary>
    static string FolderOf(Pack pack) => DataFolder.File(Path.Combine("content", pack.Sha256));

    sealed record Pack(string Label, string File, long Size, string Sha256);
}
