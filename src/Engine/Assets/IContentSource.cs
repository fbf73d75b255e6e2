namespace Lumavale.Engine;

/// <summary>Where a <see cref="ContentServer"/> gets its files.</summary>
public interface IContentSource
{
    /// <param name="onProgress">Called, on any thread, with the number of bytes that have arrived by now.</param>
    Task<byte[]> Get(string file, Action<long>? onProgress = null);
}

/// <summary>Gets files from below a web address.</summary>
[NotPatchable]
public sealed class WebContentSource(Uri address) : IContentSource
{
    public Task<byte[]> Get(string file, Action<long>? onProgress = null) => Web.Get(new Uri(address, file), onProgress: onProgress);
}
