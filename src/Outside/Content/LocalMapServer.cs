namespace Lumavale.Outside.Content;

/// <summary>Serves level files on this machine, as the folder of uploaded maps would.</summary>
/// <param name="read">Makes the file with this name; nothing when there is none.</param>
public sealed class LocalMapServer(Func<string, byte[]?> read) : IContentSource
{
    public Task<byte[]> Get(string file, Action<long>? onProgress = null) => OutsideWorld.Call(
        "Maps.Get", () => Task.FromResult(read(file) ?? throw new HttpRequestException($"The server has no file {file}")),
        fault => throw new HttpRequestException($"Failed to download file {file}: {fault}"));
}
