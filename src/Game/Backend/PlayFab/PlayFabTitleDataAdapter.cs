namespace Lumavale.Backend;

/// <inheritdoc cref="ITitleDataInterface"/>
sealed class PlayFabTitleDataAdapter : ITitleDataInterface
{
    static readonly string[] versionedTitleDataKeys = [QVConfig.TitleDataKey, "ServerSettings", "LevelOverrides", "DeltaConfig", "DeltaConfigStaging"];

    public IReadOnlyList<string> GetAllLoadKeys(string? version = null) =>
    [
        .. versionedTitleDataKeys.Select(key => $"{version ?? PlayFabServerAdapter.PlayFabVersion.TitleDataVersion}_{key}"),
        TitleDataKeys.CachedLeaderboardData,
    ];
}
