using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Outside.Content;

namespace Lumavale.LevelFlow;

/// <summary>
/// Downloads the levels with which the server replaces those of the game, one at a time, and keeps their files. A level that the player waits for is downloaded
/// before all others. Failures are logged, and the caller gets null.
/// </summary>
[NotPatchable]
public static class RemoteLevelManager
{
    /// <summary>The folder with the levels that the server inside the game offers.</summary>
    const string ServedFolder = "levels/overrides/";

    const float PreloadPause = .5f, UsualTimeoutSeconds = 6;

    static readonly MainThreadLock MapDownloadLock = new();
    static readonly LocalMapServer localServer = new(file =>
    {
        string key = ServedFolder + FileName(file);
        return Assets.Has<Match3Level>(key) ? Assets.Load<Match3Level>(key).SaveBinaryLevel() : null;
    });

    static IReadOnlyDictionary<string, string>? preloadMaps;

    /// <summary>Seconds after which a download has failed. The player may be waiting for it.</summary>
    public static float TimeoutSeconds { get; set; } = UsualTimeoutSeconds;

    /// <summary>Number of levels that the player is waiting for.</summary>
    public static int HighPriorityDownloads { get; private set; }

    /// <summary>True when <see cref="PreloadCache"/> has made way for a level that the player is waiting for. The preload begins again afterwards.</summary>
    public static bool HighPriorityCanceled { get; private set; }

    public static Task<Match3Level?> LoadLevel(string version, string url) => DownloadAndCacheMap(url, version, returnMap: true, highPriority: true);

    /// <summary>Downloads every file that is not here yet.</summary>
    public static async Task PreloadCache(IReadOnlyDictionary<string, string> levelOverrides, string version)
    {
        preloadMaps = levelOverrides;
        foreach (string url in levelOverrides.Values.ToArray())
        {
            if (File.Exists(GetCachePath(FixDownloadUrl(url, version), version))) continue;
            await DownloadAndCacheMap(url, version, returnMap: false, highPriority: false);
            await Wait.Seconds(PreloadPause);
        }
    }

    /// <param name="returnMap">False only fills the cache, and returns null.</param>
    public static async Task<Match3Level?> DownloadAndCacheMap(string url, string version, bool returnMap, bool highPriority)
    {
        if (highPriority) HighPriorityDownloads++;
        try
        {
            url = FixDownloadUrl(url, version);
            using (await MapDownloadLock.Lock("Downloading Map"))
            {
                if (highPriority || HighPriorityDownloads == 0) return await Fetch(url, version, returnMap);
                HighPriorityCanceled = true;
                return null;
            }
        }
        finally
        {
            if (highPriority) HighPriorityDownloads--;
            if (HighPriorityCanceled && HighPriorityDownloads == 0 && preloadMaps != null)
            {
                HighPriorityCanceled = false;
                PreloadCache(preloadMaps, version).Forget("Downloading levels");
            }
        }
    }

    /// <summary>
    /// The full address of a level. A name without a server is looked for in the server's folder of maps or, while no setting names that folder, inside the
    /// game.
    /// </summary>
    public static string FixDownloadUrl(string? url, string version) =>
        IsOnTheWeb(url) ? url! : $"{Service.Get<IServerService>().MapListData.CDNRootPath}{version}/{url}";

    /// <summary>The path of the kept file. Null when the version or the name would lead out of the cache, because both come from the server.</summary>
    public static string? GetCachePath(string url, string version) =>
        DataFolder.IsPlainName(version) && DataFolder.IsPlainName(FileName(url)) ? Path.Combine(DataFolder.Path, "LevelCache", version, FileName(url)) : null;

    [BeforeFirstScene]
    static void Init()
    {
        HighPriorityDownloads = 0;
        HighPriorityCanceled = false;
        preloadMaps = null;
        TimeoutSeconds = UsualTimeoutSeconds;
    }

    static async Task<Match3Level?> Fetch(string url, string version, bool returnMap)
    {
        if (GetCachePath(url, version) is not { } path)
        {
            EngineLog.Error($"Failed to download map {url}: it names no file that could be kept");
            return null;
        }
        try
        {
            if (File.Exists(path) && !returnMap) return null;
            if (File.Exists(path) && File.ReadAllBytes(path) is { Length: > 0 } kept) return await Parse(kept);
        }
        catch (Exception error) { EngineLog.Exception(error, "Failed to load map from cache\n" + url); }

        if (await Download(url) is not { } bytes) return null;
        try
        {
            DataFolder.Write(path, bytes);
            return returnMap ? await Parse(bytes) : null;
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, $"Failed to save or load map from CDN\n{url}\n{bytes.Length} bytes");
            return null;
        }
    }

    static async Task<byte[]?> Download(string url)
    {
        try
        {
            byte[] bytes = await (IsOnTheWeb(url) ? Web.Get(new Uri(url), TimeoutSeconds) : localServer.Get(url).Within(TimeoutSeconds));
            if (bytes.Length > 0) return bytes;
            EngineLog.Error($"Failed to download content from CDN: {url} is empty");
        }
        catch (Exception error) { EngineLog.Exception(error, $"Failed to download map {url}: {error.Message}"); }
        return null;
    }

    static async Task<Match3Level> Parse(byte[] bytes)
    {
        var level = new Match3Level();
        await level.LoadBinaryLevel(bytes);
        try { await Worker.Run(level.TryOut); }
        catch
        {
            level.UnloadBinaryLoadedCatalogAssets();
            throw;
        }
        return level;
    }

    static bool IsOnTheWeb(string? url) => url?.StartsWith("http", StringComparison.OrdinalIgnoreCase) == true;

    static string FileName(string url) => url[(url.LastIndexOf('/') + 1)..];
}
