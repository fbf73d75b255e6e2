namespace Lumavale.Framework;

/// <summary>The download of remote content at start-up has ended, after so many seconds and bytes.</summary>
public readonly record struct RemoteAssetDownloadCompleteEvent(float InitTime, long DownloadSize);
