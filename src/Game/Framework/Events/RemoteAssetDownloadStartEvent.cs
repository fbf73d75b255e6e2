namespace Lumavale.Framework;

/// <summary>The download of remote content at start-up begins; the size is in bytes.</summary>
public readonly record struct RemoteAssetDownloadStartEvent(long DownloadSize);
