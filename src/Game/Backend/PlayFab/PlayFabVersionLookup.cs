using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>The versions of functions, catalogue and title data that go with a version of the game.</summary>
public sealed record PlayFabVersionLookup(string ServerScriptVersion = "", string CatalogVersion = "", string TitleDataVersion = "")
{
    /// <summary>Chooses the row for a version of the game: of those that cover it, the one that begins last, and of these the one that ends last.</summary>
    public static PlayFabVersionLookup Choose(JsonNode? table, string appVersion)
    {
        var rows = ((JsonArray)table!).To<List<PlayFabVersion>>()!.ToDictionary(row => new VersionRange(row.AppVersionRange));
        var version = new Version(appVersion);
        return rows.OrderByDescending(row => row.Key.MinVersion).ThenByDescending(row => row.Key.MaxVersion)
            .Where(row => row.Key.IsSupported(version, maxVersionInclusive: true))
            .Select(row => new PlayFabVersionLookup(row.Value.ServerScriptVersion ?? "", row.Value.CatalogVersion ?? "", row.Value.TitleDataVersionKey ?? ""))
            .FirstOrDefault() ?? throw new VersionException("Could not find PlayFab version that supports app version: " + appVersion);
    }

    public override string ToString() =>
        $"PlayFab Versions ::: Cloudscript - {ServerScriptVersion}, Catalog - {CatalogVersion}, Title Data - {TitleDataVersion}";

    sealed record PlayFabVersion(string? AppVersionRange, string? ServerScriptVersion, string? CatalogVersion, string? TitleDataVersionKey);
}
