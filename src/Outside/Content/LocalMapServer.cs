namespace Lumavale.Outside.Content;

/// <summary>Serves level files on this machine, in place of the server's folder of uploaded maps.</summary>
/// <param name="read">Returns the file with this name; null when there is none.</param>
public sealed class LocalMapServer(Func<string, byte[]?> read) : IContentSource
{
    public Task<byte[]> Get(string file, Action<long>? onProgress = null) => OutsideWorld.Call(
        "Maps.Get", () => Task.FromResult(read(file) ?? throw new HttpRequestException($"The server has no file {file}")),
        fault => throw new HttpRequestException($"Failed to download file {file}: {fault}"));
}
