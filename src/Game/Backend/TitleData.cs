namespace Lumavale.Backend;

/// <summary>The documents that the backend publishes for all players, by name, as JSON text.</summary>
public sealed class TitleData : Asset
{
    public Dictionary<string, string> Entries { get; set; } = [];
}
