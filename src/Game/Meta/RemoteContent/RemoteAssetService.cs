using System.Globalization;

namespace Lumavale.Meta;

/// <summary>
/// Downloads what the services need before the game can start, and holds the start until then. After every second failure in a row the player is
/// told.
/// </summary>
public abstract class RemoteAssetService : IServiceAsync, ILoadingScreenService
{
    const string Category = "RemoteAssetService@ ";
    const float PollSeconds = .03f;

    static readonly string[] byteSuffixes = ["bytes", "kb", "mb", "gb"];

    public bool Downloading { get; private set; }
    public long DownloadSize { get; private set; }
    public long AmountDownloaded { get; private set; }
    public long DownloadRemaining => DownloadSize - AmountDownloaded;

    /// <summary>From 0 to 1.</summary>
    public float PercentComplete { get; private set; }

    public string DownloadRemainingStr => BytesToString(DownloadRemaining);
    public string AmountDownloadedStr => BytesToString(AmountDownloaded);
    public string LoadingScreenMessage => EssentialsLoadingMessage;
    public string EssentialsLoadingMessage => "Downloading Content" + (DownloadSize == 0 ? "..." : $" {AmountDownloadedStr} / {BytesToString(DownloadSize)}");

    public static string BytesToString(long bytes)
    {
        decimal amount = bytes;
        int unit = 0;
        while (Math.Round(amount / 1024) >= 1 && unit < byteSuffixes.Length - 1)
        {
            amount /= 1024;
            unit++;
        }
        return string.Format(CultureInfo.InvariantCulture, "{0:N1} {1}", amount, byteSuffixes[unit]);
    }

    public virtual async Task InitEssentials()
    {
        while (!await DownloadRemoteCatalogAssets())
        {
            EngineLog.Info(Category + "Failed to download remote catalogs, preforming auto-retry");
            if (await DownloadRemoteCatalogAssets()) break;
            EngineLog.Error(Category + "Failed to download remote catalogs");
            await ShowDownloadFailedPopup();
        }
        EngineLog.Info(Category + "$ Finished download catalogs $");
        PercentComplete = 1;
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>Makes one attempt. Returns true when everything is on the device.</summary>
    public async Task<bool> DownloadRemoteCatalogAssets()
    {
        DownloadSize = 0;
        AmountDownloaded = 0;
        try
        {
            string[] labels = await CollectLabels();
            if (labels.Length == 0) return true;

            EngineLog.Info(Category + "$ Start get catalog download size $");
            DownloadSize = await RemoteCatalog.GetDownloadSize(labels);
            EngineLog.Info(Category + "$ Finished get catalog download size $");
            EngineLog.Info(Category + "Download Size: " + BytesToString(DownloadSize));
            if (DownloadSize > 0) await Download([.. labels.Where(label => !RemoteCatalog.IsHere(label))]);
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Error("Error occurred when fetching remote catalogs: " + error);
            return false;
        }
        finally { Downloading = false; }
    }

    /// <summary>Tells the player of the failure, and ends when they have closed the popup.</summary>
    protected abstract Task ShowDownloadFailedPopup();

    static async Task<string[]> CollectLabels()
    {
        var services = Service.GetAll<IPreDownloadRemoteAssets>();
        if (services.Length > 0)
            EngineLog.Info(
                Category + "Fetching pre-download asset locations from services: " + string.Join(", ", services.Select(service => service.GetType().Name)));
        var lists = services.Select(service => service.GetPreDownloadAssetAddresses()).ToArray();
        EngineLog.Info(Category + "$ Start fetch all IPreDownloadRemoteAssets $");
        string[] labels = [.. (await Task.WhenAll(lists)).SelectMany(list => list)];
        EngineLog.Info($"{Category}$ Finished fetch all IPreDownloadRemoteAssets, found {labels.Length} assets $");
        return labels;
    }

    async Task Download(string[] labels)
    {
        EngineLog.Info(Category + "$ Start download catalogs $");
        var download = RemoteCatalog.Download(labels);
        Downloading = true;
        while (!download.IsCompleted)
        {
            AmountDownloaded = RemoteCatalog.BytesFetched(labels);
            PercentComplete = (float)AmountDownloaded / DownloadSize;
            await Wait.RealSeconds(PollSeconds);
        }
        await download;
    }
}
