namespace Lumavale.Async;

/// <summary>What the patcher patches when it starts, and what documents can name besides.</summary>
public sealed class DeltaConfigItems : Asset
{
    /// <summary>Patched in this order, each under its name here.</summary>
    public List<ConfigItem> configItems { get; set; } = [];

    /// <summary>Known to documents by their own names.</summary>
    public List<Asset> extraReferences { get; set; } = [];

    public sealed class ConfigItem
    {
        public required Asset obj { get; set; }
        public required string name { get; set; }
    }
}
