namespace Lumavale.Engine;

/// <summary>Where a <see cref="ContentServer"/> gets its files.</summary>
public interface IContentSource
{
    /// <param name="onProgress">Hears on any thread how many bytes have come by now.</param>
    Task<byte[]> Get(string file, Action<long>? onProgress = null);
}

/// <summary>The files below an address of the web.</summary>
[NotPatchable]
public sealed class WebContentSource(Uri address) : IContentSource
{
    public Task<byte[]> Get(string file, Action<long>? onProgress = null) => Web.Get(new Uri(address, file), onProgress: onProgress);
}
