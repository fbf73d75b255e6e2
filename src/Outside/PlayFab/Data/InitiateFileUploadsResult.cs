/*
 * Pairs each file name with the address to which its contents are uploaded.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record InitiateFileUploadsResult
{
    public List<Upload> UploadDetails { get; set; } = [];

    public sealed record Upload(string FileName, string UploadUrl);
}
