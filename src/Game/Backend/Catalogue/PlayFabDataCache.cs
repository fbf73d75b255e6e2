using System.Globalization;
using System.IO.Compression;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>
/// Keeps the catalogue and the title data on the device, and downloads only stale data: what was stored under another version or another "CatalogHash", or
/// can't be read. A file is one gzip stream: the hash, then version and JSON as ASCII, each behind its 32-bit length.
/// </summary>
[NotPatchable]
public sealed class PlayFabDataCache
{
    /// <summary>A cached document; <c>Data</c> is null when there is none.</summary>
    public sealed record CachedData(JsonNode? Data = null, int CacheHash = 0, string? Version = null);

    public CachedData CatalogCache { get; private set; } = new();

    public Dictionary<string, CachedData> TitleDataCache { get; private set; } = [];

    public static string CacheLocation => DataFolder.File("Caching2");

    public static string CatalogCacheLocation => Path.Combine(CacheLocation, "Catalog.cache");

    /// <summary>Null for a key that is more than a plain name: keys come from the server, and must not lead to other folders.</summary>
    public static string? GetTitleDataCacheLocation(string key) =>
        DataFolder.IsPlainName(key) ? Path.Combine(CacheLocation, key + ".cache") : null;

    public async Task LoadCachedData(string catalogVersion, string titleDataVersion, IReadOnlyList<string> titleDataKeys)
    {
        CatalogCache = LoadCachedFileDataSingle(CatalogCacheLocation);
        TitleDataCache = titleDataKeys.ToDictionary(key => key, key => LoadCachedFileDataSingle(GetTitleDataCacheLocation(key)));
        string? hashText = ServerService.Server.Authentication.LoginResultInfo!.TitleData.GetValueOrDefault("CatalogHash");
        if (!int.TryParse(hashText, CultureInfo.InvariantCulture, out int hash)) EngineLog.Error("Missing catalog hash!");

        await Task.WhenAll(
            IsStale(CatalogCache, catalogVersion) ? DownloadCatalog(catalogVersion, hash) : Task.CompletedTask,
            DownloadTitleData([.. titleDataKeys.Where(key => IsStale(TitleDataCache[key], titleDataVersion))], titleDataVersion, hash));

        bool IsStale(CachedData entry, string version) => entry.Data == null || entry.CacheHash != hash || entry.Version != version;
    }

    /// <summary>Reads a cache file. It never fails: a damaged file is logged, and counts as missing.</summary>
    public static CachedData LoadCachedFileDataSingle(string? path)
    {
        if (!File.Exists(path)) return new();
        try
        {
            using var content = new MemoryStream();
            using (var packed = new GZipStream(File.OpenRead(path), CompressionMode.Decompress)) packed.CopyTo(content);
            content.Position = 0;
            using var reader = new BinaryReader(content);
            int hash = reader.ReadInt32();
            string version = ReadText();
            return new(JsonHelper.Parse(ReadText()), hash, version);

            string ReadText()
            {
                int length = reader.ReadInt32();
                if (length > content.Length - content.Position) throw new EndOfStreamException();
                return Encoding.ASCII.GetString(reader.ReadBytes(length));
            }
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, $"Reading {path}");
            return new();
        }
    }

    /// <summary>Writes a cache file. It never fails: an error is logged, and the data is downloaded again at the next start.</summary>
    public static void SaveCachedFileDataSingle(string? path, CachedData entry)
    {
        if (path == null || entry.Data == null) return;
        try
        {
            using var packed = new MemoryStream();
            using (var writer = new BinaryWriter(new GZipStream(packed, CompressionLevel.Fastest)))
            {
                writer.Write(entry.CacheHash);
                // The JSON is ASCII, because its writer escapes all other letters.
                foreach (string text in new[] { entry.Version ?? throw new InvalidOperationException("Must have version"), entry.Data.ToJsonString() })
                {
                    writer.Write(text.Length);
                    writer.Write(Encoding.ASCII.GetBytes(text));
                }
            }
            // The file needn't be safe on the disk: one that is cut short is downloaded again.
            Directory.CreateDirectory(CacheLocation);
            File.WriteAllBytes(path, packed.ToArray());
        }
        catch (Exception error) { EngineLog.Exception(error, $"Writing {path}"); }
    }

    async Task DownloadCatalog(string version, int hash)
    {
        CatalogCache = new(JsonHelper.ToNode(await ServerService.Server.Inventory.GetCatalogAsync(version)), hash, version);
        SaveCachedFileDataSingle(CatalogCacheLocation, CatalogCache);
    }

    async Task DownloadTitleData(List<string> keys, string version, int hash)
    {
        if (keys.Count == 0) return;
        var texts = PlayFabServerAdapter.VerifyPlayFabError(await PlayFabServerAdapter.ClientAPI.GetTitleData(keys)).Data;
        foreach (string key in keys)
        {
            // A document that can't be read has no data, and is downloaded again at the next start.
            try
            {
                var document = JsonHelper.Parse(texts.GetValueOrDefault(key) ?? "{}") as JsonObject ?? throw new JsonException("It is no JSON object");
                TitleDataCache[key] = new(document, hash, version);
            }
            catch (JsonException error)
            {
                EngineLog.Exception(error, $"The server's document {key}");
                TitleDataCache[key] = new();
            }
            SaveCachedFileDataSingle(GetTitleDataCacheLocation(key), TitleDataCache[key]);
        }
    }
}
