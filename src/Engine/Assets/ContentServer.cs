using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Lumavale.Engine;

/// <summary>
/// Content that is fetched when it is first needed. The server lists its packs in "packs.json"; a pack is a zip file of a content folder,
/// asked for by its label. What has been fetched stays in the data folder and is mounted at the next start without asking.
/// </summary>
[NotPatchable]
public sealed class ContentServer
{
    readonly IContentSource source;
    readonly Dictionary<string, ContentPack> packs;
    readonly HashSet<string> here = [];
    readonly Dictionary<string, Task> underWay = [];
    readonly ConcurrentDictionary<string, long> fetched = [];

    ContentServer(IContentSource source, ContentPack[] packs)
    {
        // The hash names a folder on this machine.
        if (packs.Any(p => p.Sha256.Length != 64 || !p.Sha256.All(char.IsAsciiHexDigit))) throw new InvalidDataException("The list of packs holds a hash that is none");
        this.source = source;
        this.packs = packs.ToDictionary(p => p.Label);
    }

    /// <summary>False when the server could not be reached, and the list is the one that it gave last.</summary>
    public bool IsCurrent { get; private init; }

    static string KeptList => DataFolder.File(Path.Combine("content", ContentPack.ListFile));

    /// <summary>Reads the list and mounts every pack that is here already, and whole. Fails only when no list was ever understood on this device.</summary>
    public static async Task<ContentServer> Open(IContentSource source)
    {
        ContentServer server;
        try
        {
            var list = await source.Get(ContentPack.ListFile);
            server = new ContentServer(source, ContentPack.ReadList(list)) { IsCurrent = true };
            DataFolder.Write(KeptList, list);
        }
        catch (Exception error) when (error is HttpRequestException or TimeoutException or JsonException or InvalidDataException)
        {
            if (DataFolder.Read(KeptList, ContentPack.ReadList) is not { } kept) throw;
            EngineLog.Warning($"The content server's list can't be used ({error.Message}): the last one holds");
            server = new ContentServer(source, kept);
        }
        foreach (var pack in server.packs.Values.Where(IsWhole))
        {
            server.here.Add(pack.Label);
            if (!Assets.Folders.Contains(FolderOf(pack))) Assets.Mount(FolderOf(pack));
        }
        return server;
    }

    public IEnumerable<string> Labels => packs.Keys;

    /// <summary>How much must be fetched before the content with this label can be used; 0 when it is here, or unknown to the server.</summary>
    public long BytesToFetch(string label) => packs.TryGetValue(label, out var pack) && !here.Contains(label) ? pack.Size : 0;

    /// <summary>How much of that has come by now.</summary>
    public long BytesFetched(string label) => fetched.GetValueOrDefault(label);

    /// <summary>Fetches and mounts a pack; returns at once when it is here. Calls for the same pack share one download, which goes on when one of them is cancelled.</summary>
    public Task Fetch(string label, CancellationToken token = default)
    {
        if (!packs.TryGetValue(label, out var pack)) throw new ContentException(label, "The server has no such pack");
        if (here.Contains(label)) return Task.CompletedTask;
        if (!underWay.TryGetValue(label, out var running) || running.IsCompleted) underWay[label] = running = Fetch(pack);
        return running.WaitAsync(token);
    }

    async Task Fetch(ContentPack pack)
    {
        var zip = await source.Get(pack.File, count => fetched[pack.Label] = count);
        string folder = FolderOf(pack);
        await Worker.Run(() => Unpack(zip, pack, folder));
        Assets.Mount(folder);
        here.Add(pack.Label);
    }

    static void Unpack(byte[] zip, ContentPack pack, string folder)
    {
        if (!Convert.ToHexString(SHA256.HashData(zip)).Equals(pack.Sha256, StringComparison.OrdinalIgnoreCase))
            throw new InvalidDataException($"The pack \"{pack.Label}\" did not arrive as it was sent");
        string aside = folder + ".new";
        if (Directory.Exists(aside)) Directory.Delete(aside, recursive: true);
        ZipFile.ExtractToDirectory(new MemoryStream(zip), aside); // refuses entries that lead out of the folder
        foreach (var file in FilesOf(aside))
            using (var written = File.OpenHandle(file.FullName, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(written);
        DataFolder.Write(SizeNote(folder), Encoding.ASCII.GetBytes(SizeOf(aside)));
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        Directory.Move(aside, folder);
    }

    /// <summary>Not when files have been lost or cut short since it was unpacked: then it is fetched anew.</summary>
    static bool IsWhole(ContentPack pack) =>
        FolderOf(pack) is var folder && Directory.Exists(folder) && DataFolder.Read(SizeNote(folder), Encoding.ASCII.GetString) == SizeOf(folder);

    static IEnumerable<FileInfo> FilesOf(string folder) => new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories);

    static string SizeOf(string folder) => $"{FilesOf(folder).Sum(file => file.Length)}";

    static string SizeNote(string folder) => folder + ".size";

    /// <summary>Named after the pack's content, so that a new version is another folder.</summary>
    static string FolderOf(ContentPack pack) => DataFolder.File(Path.Combine("content", pack.Sha256));
}
