namespace Lumavale.Framework;

/// <summary>The download of remote content at start-up has ended. The time is in seconds, the size in bytes.</summary>
public readonly record struct RemoteAssetDownloadCompleteEvent(float InitTime, long DownloadSize);
