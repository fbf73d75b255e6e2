using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Lumavale.Engine;

/// <summary>
/// Fetches content when it is first needed. The server lists its packs in "packs.json"; a pack is a zip file of a content folder, asked for by its label.
/// Fetched packs stay in the data folder for as long as the server lists them, and are mounted at each start.
/// </summary>
[NotPatchable]
public sealed class ContentServer
{
    readonly IContentSource source;
    readonly Dictionary<string, ContentPack> packs;
    readonly HashSet<string> mountedLabels = [];
    readonly Dictionary<string, Task> downloads = [];
    readonly ConcurrentDictionary<string, long> bytesFetched = [];

    ContentServer(IContentSource source, ContentPack[] packs)
    {
        // The hash becomes the name of a folder on this machine, so it has to be checked.
        if (!packs.All(pack => pack is { Label: not null, File: not null, Sha256: { } hash } && IsHash(hash)))
            throw new InvalidDataException("The list of packs holds a line that is none");
        this.source = source;
        this.packs = packs.DistinctBy(p => p.Label).ToDictionary(p => p.Label);
    }

    /// <summary>False when the server gave no usable list, and its last one is used instead.</summary>
    public bool IsCurrent { get; private init; }

    static string Folder => DataFolder.File("content");

    static string KeptList => Path.Combine(Folder, ContentPack.ListFile);

    /// <summary>
    /// Reads the list and mounts every pack that was fetched before and is undamaged. Throws only when there is no list, neither from the server nor from an
    /// earlier run.
    /// </summary>
    public static async Task<ContentServer> Open(IContentSource source)
    {
        ContentServer server;
        try
        {
            byte[] list = await source.Get(ContentPack.ListFile);
            server = new ContentServer(source, ContentPack.ReadList(list)) { IsCurrent = true };
            DataFolder.TryWrite(KeptList, list);
        }
        catch (Exception error) when (error is HttpRequestException or TimeoutException or JsonException or InvalidDataException)
        {
            if (DataFolder.Read(KeptList, ContentPack.ReadList) is not { } kept) throw;
            EngineLog.Warning($"The content server's list can't be used ({error.Message}): the last one holds");
            server = new ContentServer(source, kept);
        }
        if (server.IsCurrent) server.DeleteUnlisted();
        var whole = await Task.WhenAll(server.packs.Values.Select(pack => Worker.Run(() => IsWhole(pack) ? pack : null)));
        foreach (var pack in whole.OfType<ContentPack>())
        {
            server.mountedLabels.Add(pack.Label);
            if (!Assets.Folders.Contains(FolderOf(pack))) Assets.Mount(FolderOf(pack));
        }
        return server;
    }

    public IEnumerable<string> Labels => packs.Keys;

    /// <summary>Bytes to fetch before the content with this label can be used; 0 when it is here already or the server doesn't list it.</summary>
    public long BytesToFetch(string label) => packs.TryGetValue(label, out var pack) && !mountedLabels.Contains(label) ? pack.Size : 0;

    /// <summary>Bytes of this content that have arrived by now.</summary>
    public long BytesFetched(string label) => bytesFetched.GetValueOrDefault(label);

    /// <summary>
    /// Fetches and mounts a pack; returns at once when it is here. Calls for the same pack share one download, which goes on when one of them is cancelled.
    /// </summary>
    public Task Fetch(string label, CancellationToken token = default)
    {
        if (!packs.TryGetValue(label, out var pack)) throw new ContentException(label, "The server has no such pack");
        if (mountedLabels.Contains(label)) return Task.CompletedTask;
        if (!downloads.TryGetValue(label, out var download) || download.IsCompleted)
        {
            // One that is completed has failed, or the pack would be mounted.
            download = Fetch(pack);
            downloads[label] = download;
        }
        return download.WaitAsync(token);
    }

    async Task Fetch(ContentPack pack)
    {
        byte[] zip = await source.Get(pack.File, count => bytesFetched[pack.Label] = count);
        string folder = FolderOf(pack);
        await Worker.Run(() => Unpack(zip, pack, folder));
        Assets.Mount(folder);
        mountedLabels.Add(pack.Label);
    }

    static void Unpack(byte[] zip, ContentPack pack, string folder)
    {
        if (!Convert.ToHexString(SHA256.HashData(zip)).Equals(pack.Sha256, StringComparison.OrdinalIgnoreCase))
            throw new InvalidDataException($"The pack \"{pack.Label}\" did not arrive as it was sent");
        string aside = folder + ".new";
        Delete(aside);
        try
        {
            ZipFile.ExtractToDirectory(new MemoryStream(zip), aside); // refuses entries that lead out of the folder
            foreach (string file in FilesOf(aside))
                using (var written = File.OpenHandle(file, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(written);
            DataFolder.Write(SumNote(folder), Encoding.ASCII.GetBytes(SumOf(aside)));
            Delete(folder);
            Directory.Move(aside, folder);
        }
        finally { Delete(aside); } // on a full disk, a half-written pack would take the room that the player's save needs
    }

    static void Delete(string folder)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Deletes what the server no longer lists. Each version of a pack has a folder of its own, so old ones go, too. A folder that is still mounted is
    /// deleted at a later start.
    /// </summary>
    void DeleteUnlisted()
    {
        if (!Directory.Exists(Folder)) return;
        foreach (var entry in new DirectoryInfo(Folder).GetFileSystemInfos())
        {
            string hash = entry.Name.Split('.')[0];
            bool isListed = packs.Values.Any(pack => pack.Sha256.Equals(hash, StringComparison.OrdinalIgnoreCase));
            if (!IsHash(hash) || isListed || Assets.Folders.Contains(entry.FullName)) continue;
            try
            {
                if (entry is DirectoryInfo folder) folder.Delete(recursive: true);
                else entry.Delete();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                EngineLog.Warning($"{entry} can't be deleted: {error.Message}");
            }
        }
    }

    static bool IsHash(string text) => text.Length == 2 * SHA256.HashSizeInBytes && text.All(char.IsAsciiHexDigit);

    /// <summary>False when a file was lost or damaged since the pack was unpacked; the pack is then fetched anew.</summary>
    static bool IsWhole(ContentPack pack)
    {
        string folder = FolderOf(pack);
        string sizeNote = folder + ".size";
        if (!Directory.Exists(folder)) return false;
        if (File.Exists(SumNote(folder))) return Fits(SumNote(folder), SumOf);
        if (!Fits(sizeNote, SizeOf)) return false;
        // Earlier versions noted only the size. Their packs are kept and get a sum, so that an update costs the player no download.
        if (DataFolder.TryWrite(SumNote(folder), Encoding.ASCII.GetBytes(SumOf(folder)))) File.Delete(sizeNote);
        return true;

        bool Fits(string note, Func<string, string> measure) =>
            DataFolder.Read(note, bytes => Encoding.ASCII.GetString(bytes) == measure(folder) ? "fits" : null) != null;
    }

    static string SizeOf(string folder) => $"{FilesOf(folder).Sum(file => new FileInfo(file).Length)}";

    static string[] FilesOf(string folder) => Directory.GetFiles(folder, "*", SearchOption.AllDirectories);

    static string SumOf(string folder)
    {
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in FilesOf(folder).Order(StringComparer.Ordinal)) sum.AppendData(SHA256.HashData(File.ReadAllBytes(file)));
        return Convert.ToHexString(sum.GetHashAndReset());
    }

    static string SumNote(string folder) => folder + ".sum";

    static string FolderOf(ContentPack pack) => Path.Combine(Folder, pack.Sha256);
}
