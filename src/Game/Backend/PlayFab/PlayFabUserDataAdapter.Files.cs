using System.Net;
using System.Text.Json.Nodes;
using static Lumavale.Backend.PlayFabServerAdapter;

namespace Lumavale.Backend;

// The player's files. The backend gives an address for each, and the text is sent or fetched there.
sealed partial class PlayFabUserDataAdapter
{
    /// <summary>Called when a transfer begins. The text holds the file's address and content, so it must not be logged.</summary>
    public static Action<FileEventInfo>? onFileEvent { get; set; }

    static async Task<Dictionary<string, JsonNode?>> LoadFiles(IReadOnlyList<string>? names)
    {
        var files = VerifyPlayFabError(await ClientAPI.GetFiles()).Metadata.Values.Where(file => names?.Contains(file.FileName) != false);
        var downloads = files.Select(async file => (file.FileName, JsonHelper.Parse(await DownloadTextFile(file.FileName, file.DownloadUrl))));
        return (await Task.WhenAll(downloads)).ToDictionary();
    }

    static Task<string> DownloadTextFile(string name, string url)
    {
        onFileEvent?.Invoke(new(name, isUpload: false, $"FileName: {name}\nURL: {url}"));
        return ClientAPI.GetFile(url);
    }

    static async Task SaveFiles(Dictionary<string, string> texts)
    {
        var begun = await ClientAPI.InitiateFileUploads(texts.Keys);
        if (begun.Error != null)
        {
            // An upload that was left unfinished stands in the way.
            EngineLog.Error($"Beginning an upload: {begun.Error}");
            foreach (string name in texts.Keys) await ClientAPI.AbortFileUploads([name]);
            begun = await ClientAPI.InitiateFileUploads(texts.Keys);
        }
        foreach (var (name, url) in VerifyPlayFabError(begun).UploadDetails)
        {
            onFileEvent?.Invoke(new(name, isUpload: true, $"FileName: {name}\nURL: {url}\nData:\n{texts[name]}"));
            if (await Put(url, texts[name])) continue;
            await ClientAPI.AbortFileUploads([name]);
            throw new InvalidOperationException($"Failed to upload PlayFab entity file '{name}'");
        }
        VerifyPlayFabError(await ClientAPI.FinalizeFileUploads(texts.Keys));
    }

    static async Task<bool> Put(string url, string text, bool mayRepeat = true)
    {
        try { return await ClientAPI.PutFile(url, text) is HttpStatusCode.OK or HttpStatusCode.Created; }
        catch (HttpRequestException) { return mayRepeat && await Put(url, text, mayRepeat: false); }
    }

    [BeforeFirstScene]
    static void Init() => onFileEvent = null;

    public readonly record struct FileEventInfo(string filename, bool isUpload, string request);
}
