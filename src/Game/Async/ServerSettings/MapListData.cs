namespace Lumavale.Async;

/// <summary>Which levels the server replaces or makes harder or easier; both tables go by the name of the level's asset.</summary>
public sealed class MapListData
{
    /// <summary>The folder that relative map names start from; empty for the server inside the game.</summary>
    public string CDNRootPath = QVServerSettings.Settings.MapFolderAddress;

    /// <summary>The number of turns to use.</summary>
    public Dictionary<string, int> levelTurnCountOverrides = [];

    /// <summary>The map to download and play.</summary>
    public Dictionary<string, string> levelOverrides = [];
}
