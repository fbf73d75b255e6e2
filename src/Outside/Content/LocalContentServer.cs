namespace Lumavale.Outside.Content;

/// <summary>Serves the content packs that were built on this machine. A download takes several frames, as one from a real server does.</summary>
public sealed class LocalContentServer : IContentSource
{
    const int BytesAFrame = 128 << 10;

    readonly string[] folders =
        [.. Assets.Folders.Select(folder => Path.Combine(folder, ContentPack.Folder)).Where(folder => File.Exists(Path.Combine(folder, ContentPack.ListFile)))];

    public async Task<byte[]> Get(string file, Action<long>? onProgress = null)
    {
        bool isList = file == ContentPack.ListFile;
        byte[] bytes = await OutsideWorld.Call(
            isList ? "Content.List" : "Content.Pack", () => Task.Run(() => isList ? ContentPack.WriteList(Packs().Select(entry => entry.Pack)) : Read(file)),
            fault => throw new HttpRequestException($"Failed to download file {file}: {fault}"), Web.Patience);
        for (long sent = BytesAFrame; sent < bytes.Length; sent += BytesAFrame)
        {
            onProgress?.Invoke(sent);
            await Wait.NextFrame();
        }
        onProgress?.Invoke(bytes.Length);
        return bytes;
    }

    IEnumerable<(ContentPack Pack, string Folder)> Packs() =>
        from folder in folders from pack in ContentPack.ReadList(File.ReadAllBytes(Path.Combine(folder, ContentPack.ListFile))) select (pack, folder);

    /// <summary>Serves only files that a list names.</summary>
    byte[] Read(string file) => Packs().FirstOrDefault(entry => entry.Pack.File == file) is { Folder: { } folder }
        ? File.ReadAllBytes(Path.Combine(folder, file))
        : throw new HttpRequestException($"The server has no file {file}");
}
