/*
 * Downloads the pictures of queued notifications into one folder and finds them again when the
 * schedule is made. The startup handler starts PredownloadEmbeddedNotificationImages without
 * waiting for it; UpdateScheduledNotifications later calls FindAttachment, which only looks on the
 * disk. Both take the path from AttachmentPath, so they agree on it without shared state.
 */
namespace Lumavale.Meta;

// A notification's picture must be on the device before the game is left.
public sealed partial class PushNotificationService
{
    static string AttachmentFolder => Path.Combine(DataFolder.Path, "Attachments");

    public async Task PredownloadEmbeddedNotificationImages()
    {
        // Building the queue also fires NotificationBuilderRequest, so its listeners run here too,
        // not only when the player leaves.
        foreach (string url in BuildNotificationQueue().Select(entry => entry.imageHttpUrl ?? "").Where(url => url != ""))
        {
            if (AttachmentPath(url) is not { } path) EngineLog.Error($"Notification Http URL [{url}] could not be parsed. Path is not understood");
            else if (!File.Exists(path)) await Download(url, path);
        }
    }

    /// <summary>
    /// Logs failures instead of throwing, so the caller's loop goes on to the next picture.
    /// </summary>
    static async Task Download(string url, string path)
    {
        try
        {
            DataFolder.Write(path, await Web.Get(new Uri(url)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"Could not place Image at file Path [{path}] because: {error.Message}");
        }
        catch (Exception error) { EngineLog.Error("Failed to download image: " + error.Message); }
    }

    static string? FindAttachment(NotificationEvents.NotificationInfo entry)
    {
        if (entry.imageHttpUrl is not { Length: > 0 } url) return null;
        string? path = AttachmentPath(url);
        string? problem =
            !Directory.Exists(AttachmentFolder) ? $"Path Directory [{AttachmentFolder}] could not be located."
            : path == null ? $"Name Of Attachment could not be parsed from Url [{url}]."
            : !File.Exists(path) ? $"Image could not be found at Path [{path}]."
            : null;
        EngineLog.Info($"Push Notification [{entry.notifId}] "
            + (problem == null ? $"successfully added Image Attachment at Path [{path}]." : $"could not add Image Attachment because {problem}"));
        return problem == null ? path : null;
    }

    /// <summary>Null for a name that would lead out of the folder.</summary>
    static string? AttachmentPath(string url)
    {
        // "a/b/cat.png" gives "cat.png"; without a slash LastIndexOf returns -1 and the whole text
        // is the name.
        string name = url[(url.LastIndexOf('/') + 1)..];
        return DataFolder.IsPlainName(name) ? Path.Combine(AttachmentFolder, name) : null;
    }
}
