/*
 * Lists stored files, each with the address to download it from.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetFilesResult
{
    public Dictionary<string, StoredFile> Metadata { get; set; } = [];

    public sealed record StoredFile(string FileName, string DownloadUrl);
}
